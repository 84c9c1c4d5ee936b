/*
 * Holds the notes of each sound effect as constant tables. A row gives the start, the length, the
 * pitch at the beginning and at the end, and the volume, then the wave where it is not left to the
 * default. Notes of one table are layered by their starts, may overlap and are not sorted; often a
 * hiss gives the blow or the air, and reeds and bells the tone. ring writes such tables for runs
 * of bells with an even step.
 */
#pragma once

#include <array>

#include "host/art/Instruments.h"

// What can be heard beside the music, each as its notes.
namespace art::noise {

inline constexpr Wave Soft = Wave::Soft, Bell = Wave::Bell, Reed = Wave::Reed, Hiss = Wave::Noise;
// Pitches in Hertz, tuned to A4 = 440; an octave up doubles them. Octaves that are not listed are
// made by halving, such as D5 / 2 for the D below.
inline constexpr float A3 = 220, C4 = 261.6f, Eb4 = 311.1f, E4 = 329.6f, F4 = 349.2f, G4 = 392, A4 = 440, B4 = 493.9f,
                       C5 = 523.3f, D5 = 587.3f, E5 = 659.3f, G5 = 784, A5 = 880, B5 = 987.8f, C6 = 1046.5f,
                       E6 = 1318.5f, G6 = 1568, C7 = 2093;

/// Bells one after the other.
template <size_t N>
constexpr std::array<Note, N> ring(const float (&pitches)[N], float step, float length, float volume) {
    // The pitch is given twice so that a bell does not slide. With a step of 0.08 and a length of
    // 0.5, four notes start at 0, 0.08, 0.16 and 0.24, and the last ends at 0.74.
    std::array<Note, N> notes{};
    for (size_t i = 0; i < N; ++i)
        notes[i] = {step * static_cast<float>(i), length, pitches[i], pitches[i], volume, Bell};
    return notes;
}

/// For whatever has no sound of its own.
inline constexpr Note kPlain[]{{0, 0.1f, 380, 470, 0.16f, Soft, 0.01f}};

// --- buttons ---

inline constexpr Note kClick[]{{0, 0.07f, 700, 950, 0.21f}};
inline constexpr Note kCross[]{{0, 0.09f, 700, 420, 0.19f}};
inline constexpr Note kGo[]{{0, 0.09f, G4, G5, 0.22f}, {0.07f, 0.3f, C6, C6, 0.18f, Bell}};
// A pause of 0.01 parts the two chirps.
inline constexpr Note kAgain[]{{0, 0.08f, 600, 850, 0.19f}, {0.09f, 0.1f, 600, 850, 0.21f}};
inline constexpr Note kPutIn[]{
    {0, 0.05f, 2600, 1800, 0.13f, Hiss}, {0.04f, 0.3f, G5, G5, 0.13f, Bell}, {0.1f, 0.35f, C6, C6, 0.13f, Bell}};
// This is kPutIn turned round: the hiss rises instead of falling and the bells go down from C6 to
// G5. Change both together to keep them a pair.
inline constexpr Note kTakeOut[]{
    {0, 0.05f, 1800, 2600, 0.15f, Hiss}, {0.03f, 0.3f, C6, C6, 0.13f, Bell}, {0.1f, 0.3f, G5, G5, 0.13f, Bell}};

// --- the board ---

inline constexpr Note kPop[]{{0, 0.12f, 520, 900, 0.18f}, {0, 0.04f, 4500, 3000, 0.05f, Hiss}};
inline constexpr Note kDrop[]{{0, 0.1f, 330, 260, 0.25f}};
// The bells use none of the named pitches and come in at 0, 0.04 and 0.09, so they sound like
// splinters and not like a chord.
inline constexpr Note kShatter[]{{0, 0.12f, 5200, 3400, 0.11f, Hiss},
                                 {0, 0.3f, 2200, 2100, 0.08f, Bell},
                                 {0.04f, 0.35f, 2900, 2850, 0.07f, Bell},
                                 {0.09f, 0.3f, 2500, 2420, 0.05f, Bell}};
inline constexpr Note kCrumble[]{
    {0, 0.14f, 900, 350, 0.23f, Hiss}, {0.08f, 0.12f, 700, 300, 0.17f, Hiss}, {0, 0.15f, 210, 120, 0.17f}};
inline constexpr Note kClank[]{{0, 0.3f, 1130, 1120, 0.11f, Bell},
                               {0, 0.22f, 1710, 1700, 0.09f, Bell},
                               {0.07f, 0.25f, 1420, 1400, 0.08f, Bell},
                               {0, 0.05f, 4200, 3000, 0.12f, Hiss}};

// --- blows ---

inline constexpr Note kBlow[]{{0, 0.15f, 280, 110, 0.26f}, {0, 0.1f, 1500, 550, 0.24f, Hiss}};
inline constexpr Note kSlash[]{{0, 0.18f, 1300, 5200, 0.17f, Hiss, 0.03f}, {0.08f, 0.18f, 2700, 2500, 0.05f, Bell}};
inline constexpr Note kArrow[]{{0, 0.08f, 330, 250, 0.11f, Reed}, {0.02f, 0.22f, 2200, 5600, 0.15f, Hiss, 0.02f}};
// kArrow twice: the second starts 0.11 later and a little higher, 370 against 330, so that it is
// heard as another arrow.
inline constexpr Note kArrows[]{{0, 0.08f, 330, 250, 0.11f, Reed},
                                {0.02f, 0.2f, 2200, 5600, 0.14f, Hiss, 0.02f},
                                {0.11f, 0.08f, 370, 280, 0.11f, Reed},
                                {0.13f, 0.22f, 2400, 6000, 0.15f, Hiss, 0.02f}};
inline constexpr Note kShot[]{{0, 0.16f, 2600, 500, 0.21f, Hiss}, {0, 0.12f, 420, 90, 0.19f}};
// Two falls side by side, 30 apart at the start and 10 at the end; the beating between them gives
// the shimmer.
inline constexpr Note kLaser[]{{0, 0.22f, 2100, 420, 0.15f, Reed}, {0, 0.22f, 2130, 430, 0.1f, Soft}};
inline constexpr Note kBite[]{
    {0, 0.06f, 1500, 900, 0.23f, Hiss}, {0.07f, 0.09f, 1100, 500, 0.26f, Hiss}, {0.07f, 0.09f, 320, 140, 0.19f, Reed}};
inline constexpr Note kThud[]{
    {0, 0.3f, 170, 62, 0.24f}, {0, 0.2f, 560, 200, 0.29f, Hiss}, {0, 0.12f, 320, 130, 0.18f, Reed}};
inline constexpr Note kBoom[]{
    {0, 0.55f, 130, 42, 0.2f}, {0, 0.6f, 1300, 170, 0.2f, Hiss}, {0, 0.08f, 3000, 1200, 0.13f, Hiss}};
inline constexpr Note kWhip[]{{0, 0.14f, 900, 3800, 0.12f, Hiss, 0.08f}, {0.13f, 0.08f, 4200, 2200, 0.19f, Hiss}};

// --- what flies, falls and burns ---

inline constexpr Note kFlame[]{{0, 0.55f, 500, 1900, 0.15f, Hiss, 0.08f}, {0, 0.45f, 170, 100, 0.07f, Reed, 0.05f}};
inline constexpr Note kIgnite[]{{0, 0.3f, 600, 2400, 0.13f, Hiss, 0.04f},
                                {0.05f, 0.04f, 3600, 2600, 0.07f, Hiss},
                                {0.13f, 0.04f, 3000, 2400, 0.07f, Hiss}};
// Ticks 0.14 apart under a hiss of 0.55. The last is higher and ends at 0.47, so the hiss outlasts
// it.
inline constexpr Note kFuse[]{{0, 0.55f, 5200, 5800, 0.06f, Hiss, 0.05f},
                              {0, 0.04f, 1900, 1900, 0.14f, Bell},
                              {0.14f, 0.04f, 1900, 1900, 0.14f, Bell},
                              {0.28f, 0.04f, 1900, 1900, 0.14f, Bell},
                              {0.42f, 0.05f, 2300, 2300, 0.15f, Bell}};
inline constexpr Note kWhistle[]{{0, 0.6f, 1900, 620, 0.08f, Soft, 0.05f}, {0, 0.6f, 1910, 625, 0.03f, Reed, 0.05f}};
inline constexpr Note kRocket[]{{0, 0.75f, 450, 3400, 0.15f, Hiss, 0.1f}, {0, 0.7f, 140, 420, 0.07f, Reed, 0.15f}};
// Each turn starts 0.2 after the last but lasts 0.24 or more, so the turns run into each other
// while they climb.
inline constexpr Note kWhirl[]{{0, 0.24f, 500, 1700, 0.16f, Hiss, 0.08f},
                               {0.2f, 0.24f, 600, 2100, 0.17f, Hiss, 0.08f},
                               {0.4f, 0.3f, 700, 2400, 0.16f, Hiss, 0.08f}};
// Beats of 0.22 every 0.24: the gap of 0.02 keeps them apart, unlike the turns of kWhirl.
inline constexpr Note kWings[]{{0, 0.22f, 700, 300, 0.19f, Hiss, 0.05f},
                               {0.24f, 0.22f, 700, 300, 0.19f, Hiss, 0.05f},
                               {0.48f, 0.24f, 700, 300, 0.17f, Hiss, 0.05f}};
// The drops follow without a gap, 0.06 + 0.08 = 0.14 and 0.14 + 0.07 = 0.21, each higher, shorter
// and quieter.
inline constexpr Note kSplash[]{{0, 0.35f, 2600, 900, 0.15f, Hiss, 0.01f},
                                {0.06f, 0.08f, 420, 900, 0.08f},
                                {0.14f, 0.07f, 560, 1150, 0.07f},
                                {0.21f, 0.06f, 700, 1300, 0.05f}};
inline constexpr Note kDrip[]{
    {0, 0.07f, 420, 980, 0.25f}, {0.16f, 0.08f, 340, 760, 0.25f}, {0.3f, 0.06f, 520, 1150, 0.18f}};
// Each bubble rises, but starts lower than the one before: 300, 260, 220.
inline constexpr Note kPoison[]{{0, 0.4f, 3800, 1500, 0.09f, Hiss, 0.03f},
                                {0, 0.07f, 300, 700, 0.12f},
                                {0.09f, 0.07f, 260, 600, 0.12f},
                                {0.19f, 0.08f, 220, 520, 0.12f}};
inline constexpr Note kZap[]{{0, 0.25f, 1700, 240, 0.1f, Reed},
                             {0, 0.06f, 5200, 3500, 0.19f, Hiss},
                             {0.08f, 0.06f, 4800, 2800, 0.16f, Hiss},
                             {0.15f, 0.09f, 4200, 1800, 0.15f, Hiss}};
inline constexpr Note kThunder[]{
    {0, 0.08f, 5200, 2500, 0.19f, Hiss}, {0.05f, 0.7f, 900, 180, 0.2f, Hiss, 0.02f}, {0, 0.3f, 1500, 150, 0.07f, Reed}};
inline constexpr Note kPuff[]{{0, 0.22f, 1500, 600, 0.15f, Hiss, 0.015f}, {0, 0.13f, 300, 620, 0.13f}};

// --- ways ---

inline constexpr Note kJump[]{{0, 0.2f, 300, 720, 0.23f}};
inline constexpr Note kLeap[]{{0, 0.3f, 130, 420, 0.2f, Reed}, {0, 0.3f, 500, 1800, 0.15f, Hiss, 0.06f}};
// Four steps, 0.11 apart; 260 and 290 take turns like two feet.
inline constexpr Note kRun[]{{0, 0.06f, 260, 160, 0.49f},
                             {0.11f, 0.06f, 290, 170, 0.49f},
                             {0.22f, 0.06f, 260, 160, 0.49f},
                             {0.33f, 0.06f, 290, 170, 0.49f}};
inline constexpr Note kLeave[]{{0, 0.07f, 300, 180, 0.41f},
                               {0.13f, 0.07f, 260, 160, 0.35f},
                               {0.28f, 0.12f, 190, 120, 0.46f, Reed},
                               {0.28f, 0.06f, 1200, 600, 0.27f, Hiss}};
inline constexpr Note kVanish[]{{0, 0.45f, 1300, 260, 0.07f, Soft, 0.02f}, {0, 0.45f, 2600, 700, 0.07f, Hiss, 0.03f}};
inline constexpr Note kAppear[]{{0, 0.4f, 280, 1250, 0.07f, Soft, 0.12f}, {0, 0.4f, 700, 2800, 0.08f, Hiss, 0.2f}};
// Both layers climb two octaves, 330 * 4 = 1320. The second is a fourth higher and 0.05 late,
// which leaves a trail.
inline constexpr Note kWarpIn[]{{0, 0.26f, 330, 1320, 0.17f}, {0.05f, 0.26f, 440, 1760, 0.1f}};
inline constexpr Note kWarpOut[]{{0, 0.26f, 1320, 330, 0.11f}, {0.05f, 0.26f, 1760, 440, 0.07f}};

// --- magic: what is gained rises, what is lost falls ---

inline constexpr auto kMagic = ring({C5, E5, G5, C6, E6}, 0.05f, 0.4f, 0.1f);
inline constexpr auto kHeal = ring({G5, B5, E6, G6}, 0.08f, 0.5f, 0.11f);
inline constexpr auto kGlitter = ring({E6, C6, G6}, 0.04f, 0.22f, 0.08f);
inline constexpr auto kReady = ring({C5, G5, C6}, 0.07f, 0.35f, 0.12f);
// The bells are 0.02 apart, close enough to be heard as one strummed chord.
inline constexpr Note kShield[]{{0, 0.5f, G4, G4, 0.09f, Bell},
                                {0.02f, 0.5f, D5, D5, 0.09f, Bell},
                                {0.04f, 0.5f, G5, G5, 0.08f, Bell},
                                {0, 0.2f, 900, 2600, 0.09f, Hiss, 0.1f}};
// Three falling reeds, the plain numbers being A4, Eb4 and G3. B4 / 2 is the B an octave lower.
inline constexpr Note kLoss[]{{0, 0.08f, 3600, 2200, 0.21f, Hiss},
                              {0, 0.2f, B4, 440, 0.17f, Reed},
                              {0.12f, 0.22f, F4, 311, 0.17f, Reed},
                              {0.25f, 0.35f, B4 / 2, 196, 0.19f, Reed}};
// A3 and Eb4 are a tritone apart, and 104 and 147 keep that ratio of about 1.41, so the discord
// lasts to the end of the slide.
inline constexpr Note kCurse[]{{0, 0.8f, A3, 104, 0.2f, Reed, 0.05f},
                               {0, 0.8f, Eb4, 147, 0.18f, Reed, 0.05f},
                               {0.05f, 0.7f, 1100, 350, 0.07f, Hiss, 0.15f}};
// Both reeds triple their pitch, so 165 / 110 = 1.5, a fifth, holds at the start and at the end.
inline constexpr Note kRage[]{{0, 0.5f, 110, 330, 0.2f, Reed, 0.2f},
                              {0, 0.5f, 165, 495, 0.12f, Reed, 0.25f},
                              {0.1f, 0.4f, 600, 2400, 0.1f, Hiss, 0.25f}};
inline constexpr Note kReborn[]{{0, 0.7f, 500, 2800, 0.12f, Hiss, 0.4f},
                                {0.1f, 0.5f, C4, C4, 0.08f, Bell, 0.05f},
                                {0.25f, 0.5f, G4, G4, 0.08f, Bell, 0.05f},
                                {0.4f, 0.6f, C5, C5, 0.08f, Bell},
                                {0.5f, 0.7f, E5, E5, 0.08f, Bell}};
/// Begins when the blow and the cry of the same moment are over.
inline constexpr Note kLost[]{{0.15f, 0.2f, G5, D5, 0.25f, Bell},
                              {0.29f, 0.2f, D5, A4, 0.25f, Bell},
                              {0.43f, 0.45f, A4, A3, 0.3f, Bell},
                              {0.15f, 0.6f, 1800, 500, 0.04f, Hiss, 0.1f}};
inline constexpr Note kFallen[]{{0, 0.16f, 420, 170, 0.17f}, {0.03f, 0.14f, 1300, 500, 0.13f, Hiss}};

// --- voices ---

inline constexpr Note kHello[]{{0, 0.1f, 380, 460, 0.23f, Reed}, {0.1f, 0.16f, 480, 570, 0.26f, Reed}};
inline constexpr Note kOuch[]{{0, 0.17f, 420, 240, 0.28f, Reed}};
inline constexpr Note kShout[]{{0, 0.12f, 360, 520, 0.21f, Reed}, {0.1f, 0.22f, 560, 470, 0.24f, Reed}};
// The two reeds start 7 apart, cross on the way and end 7 apart the other way round, so the
// beating slows down and quickens again.
inline constexpr Note kGrowl[]{{0, 0.32f, 150, 210, 0.29f, Reed, 0.04f},
                               {0, 0.32f, 157, 203, 0.19f, Reed, 0.04f},
                               {0, 0.3f, 900, 600, 0.07f, Hiss, 0.03f}};
inline constexpr Note kGrunt[]{{0, 0.2f, 230, 120, 0.31f, Reed}, {0, 0.14f, 900, 400, 0.15f, Hiss}};
inline constexpr Note kRoar[]{{0, 0.8f, 130, 78, 0.28f, Reed, 0.12f},
                              {0, 0.8f, 139, 82, 0.23f, Reed, 0.12f},
                              {0, 0.75f, 1100, 450, 0.12f, Hiss, 0.15f}};
// The second note begins at the 560 where the first ends, and 0.08 before its end, so the voice
// does not break.
inline constexpr Note kHowl[]{{0, 0.3f, 330, 560, 0.1f, Soft, 0.05f}, {0.22f, 0.5f, 560, 480, 0.13f, Soft, 0.06f}};
inline constexpr Note kBeep[]{{0, 0.07f, 880, 880, 0.23f, Reed}, {0.09f, 0.12f, 1320, 1320, 0.23f, Reed}};
// 17 apart at the start and 13 at the end, the pair beats too fast to be heard as one clean tone.
inline constexpr Note kBuzz[]{{0, 0.2f, 300, 220, 0.21f, Reed}, {0, 0.2f, 317, 233, 0.21f, Reed}};
inline constexpr Note kCluck[]{
    {0, 0.05f, 620, 800, 0.24f, Reed}, {0.07f, 0.05f, 620, 800, 0.22f, Reed}, {0.14f, 0.13f, 700, 1150, 0.26f, Reed}};
inline constexpr Note kSquawk[]{{0, 0.1f, 760, 1200, 0.18f, Reed}, {0.09f, 0.26f, 1200, 480, 0.2f, Reed}};
inline constexpr Note kOink[]{
    {0, 0.08f, 300, 420, 0.3f, Reed}, {0, 0.08f, 1300, 1700, 0.16f, Hiss}, {0.1f, 0.15f, 520, 330, 0.3f, Reed}};

// --- prizes and ends ---

inline constexpr Note kCoin[]{{0, 0.1f, B5, B5, 0.15f, Bell}, {0.07f, 0.35f, E6, E6, 0.17f, Bell}};
inline constexpr Note kCrunch[]{
    {0, 0.05f, 3200, 1600, 0.19f, Hiss}, {0.07f, 0.06f, 2600, 1200, 0.17f, Hiss}, {0.08f, 0.12f, 500, 880, 0.14f}};
inline constexpr Note kKey[]{
    {0, 0.04f, 2800, 2000, 0.2f, Hiss}, {0.09f, 0.05f, 2000, 1300, 0.23f, Hiss}, {0.1f, 0.35f, E6, E6, 0.12f, Bell}};
// The bells start at 0.26, while the grinding still runs until 0.3, and the last rings longest, to
// 1.02.
inline constexpr Note kUnlock[]{{0, 0.3f, 170, 260, 0.2f, Reed, 0.08f},
                                {0, 0.3f, 700, 1100, 0.13f, Hiss, 0.1f},
                                {0.26f, 0.4f, C5, C5, 0.13f, Bell},
                                {0.34f, 0.4f, G5, G5, 0.13f, Bell},
                                {0.42f, 0.6f, C6, C6, 0.13f, Bell}};
inline constexpr auto kStar = ring({G5, E6, G6}, 0.06f, 0.5f, 0.12f);
inline constexpr auto kPrize = ring({G4, C5, E5, G5, C6}, 0.09f, 0.6f, 0.16f);
// ring has one even step, so the knocking start is made by writing C5 three times. The whole lasts
// 0.1 * 6 + 0.6 = 1.2.
inline constexpr auto kLevelUp = ring({C5, C5, C5, E5, G5, C6, E6}, 0.1f, 0.6f, 0.16f);
// These two are heard over the music of the result, in its key.
inline constexpr auto kVictory = ring({C4, E4, G4, C5, G4, C5, E5, G5, C6}, 0.14f, 0.9f, 0.17f);
// Each note slides down and the next begins 0.02 before it ends, so they join: 0.28 against 0.3,
// and 0.56 against 0.58.
inline constexpr Note kSigh[]{{0, 0.3f, A4, G4, 0.2f}, {0.28f, 0.3f, F4, E4, 0.2f}, {0.56f, 0.7f, E4, C4, 0.2f}};

// --- instruments on stage ---

inline constexpr Note kGuitarRise[]{
    {0, 0.5f, A3, A3, 0.21f, Reed},    {0.02f, 0.5f, E4, E4, 0.17f, Reed},         {0.18f, 0.5f, C4, C4, 0.21f, Reed},
    {0.2f, 0.5f, G4, G4, 0.17f, Reed}, {0.36f, 0.8f, D5 / 2, D5 / 2, 0.21f, Reed}, {0.38f, 0.8f, A4, A4, 0.17f, Reed}};
// Steps of 0.1 with notes of 0.2 let two strings sound at once. The last is bent from G5 up to A5.
inline constexpr Note kGuitarRun[]{{0, 0.2f, A4, A4, 0.19f, Reed},
                                   {0.1f, 0.2f, C5, C5, 0.19f, Reed},
                                   {0.2f, 0.2f, D5, D5, 0.19f, Reed},
                                   {0.3f, 0.2f, E5, E5, 0.19f, Reed},
                                   {0.4f, 0.6f, G5, A5, 0.21f, Reed}};
// Comes down where kGuitarRun goes up, and ends on A3 with E4 struck 0.02 later, as a strummed
// fifth.
inline constexpr Note kGuitarFall[]{{0, 0.25f, A5, G5, 0.24f, Reed},
                                    {0.16f, 0.25f, E5, E5, 0.24f, Reed},
                                    {0.32f, 0.25f, D5, C5, 0.24f, Reed},
                                    {0.48f, 0.7f, A3, A3, 0.26f, Reed},
                                    {0.5f, 0.7f, E4, E4, 0.2f, Reed}};

}  // namespace art::noise
