package tessel;

/** A connection on which everything comes back. */
public class SocketLink {
    private static final SocketLink instance = new SocketLink();
    private boolean connected;

    public static Object getInstance() {
        return instance;
    }

    public native void on(String event, String data);

    public boolean connect(String url) {
        connected = url.startsWith("http");
        if (connected) GameActivity.later(() -> on("connect", ""));
        return connected;
    }
    public boolean isConnected() {
        return connected;
    }
    public void emit(String event, String data) {
        GameActivity.later(() -> on(event, data));
    }
    public void disconnect() {
        connected = false;
    }
    public void release() {
        connected = false;
    }
}
