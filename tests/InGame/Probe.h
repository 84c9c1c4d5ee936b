#pragma once

#include <string>
#include <vector>

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Text.h"

/// A unit that writes down how it is hit, and stays: "up 1000 of 0" for its name, the damage and the kind of hit.
struct Probe : RV::BlockBase {
    using Log = std::vector<std::string>;

    Probe(Log& log, std::string name) : log(log), name(std::move(name)) { stays = true; }
    static Probe* put(RV::BoardCell* cell, Log& log, std::string name, int size = 1) {
        auto* probe = static_cast<Probe*>(RV::stage().units.keep(std::make_unique<Probe>(log, std::move(name))));
        probe->width = probe->height = size;
        if (cell) probe->setBoardCell(cell);
        return probe;
    }

    void onHit(RV::BlockBase*, RV::BoardCell* cell, int damage, int kind) override {
        log.push_back(kx::format("%s %d of %d", name.c_str(), damage, kind));
        hitCells.push_back(cell);
    }
    bool checkWeakPoint(RV::BoardCell* cell) const override { return cell == weakPoint; }

    Log& log;
    const std::string name;
    const RV::BoardCell* weakPoint = nullptr;
    RV::Cells hitCells;
};
