package tessel;

/** Plays the app: whatever the game asks for has worked, and is told from a thread of its own. */
public class GameActivity {
    private static Object activity = new GameActivity();

    public static Object getJavaActivity() {
        return activity;
    }

    public native void launch();
    public native void enterBackground();
    public native void enterForeground();
    public native void onAdsPlaySuccess(String text);
    public native void onAdsPlayFailure(String text);
    public native void onConnectGooglePlayCallback(String playerId);
    public native void onErrorConnectGooglePlayCallback();

    static void later(Runnable answer) {
        Thread thread = new Thread(answer);
        thread.start();
        try {
            thread.join();
        } catch (InterruptedException stopped) {
            throw new IllegalStateException(stopped);
        }
    }

    private String heard = "";

    public static int getStringLength(String text) {
        return text.codePointCount(0, text.length());
    }
    public static String subStringForUTF8(String text, int count) {
        return text.substring(0, text.offsetByCodePoints(0, count));
    }

    public String getLanguage() {
        return "ko";
    }
    public void openUrl(String url) {
        heard += " open " + url;
    }
    public void copyText(String text) {
        heard += " copy " + text;
    }
    /** What happens to the app itself. */
    public void unlockAchievement(String id) {
        if (id.equals("closed")) activity = null;
        if (id.equals("stranger")) activity = new Object();
        if (id.equals("open")) later(this::launch);
        if (id.equals("hidden")) later(this::enterBackground);
        if (id.equals("shown")) later(this::enterForeground);
        heard += " unlock " + id;
    }
    /** Nothing can be written there. */
    public String getDirectory() {
        return heard.contains("card") ? "/dev/null/sdcard/game" : "/dev/null/game";
    }
    public String getInternalMemorySize() {
        return "120";
    }
    public String getExternalMemorySize() {
        return "4000";
    }
    public boolean isConnectedGooglePlay() {
        return true;
    }
    public String getGooglePlayId() {
        return heard;
    }
    public void connectGooglePlay() {
        later(() -> onConnectGooglePlayCallback("민아 \uD83D\uDE00"));
    }
    public void disconnectGooglePlay() {
        later(() -> onErrorConnectGooglePlayCallback());
    }
    public void fbLogEvent(String name) {
        heard += " log " + name;
    }
    public void sendEvent(String name) {
        heard += " send " + name;
    }
    public boolean adsAvailable() {
        if (heard.contains("broken")) throw new IllegalStateException("no ads");
        return true;
    }
    public void fetchAds() {
        heard += " fetch";
    }
    public void playAds() {
        later(() -> {
            onAdsPlayFailure("");
            onAdsPlaySuccess("");
        });
    }
}
