import { ActivityIndicator } from 'react-native';
import { WebView } from 'react-native-webview';

/** A web page inside the app. */
export const WebPage = ({ url }: { url: string; name: string }) => (
  <WebView
    source={{ uri: url }}
    style={{ flex: 1 }}
    startInLoadingState
    renderLoading={() => <ActivityIndicator size="large" style={{ position: 'absolute', inset: 0 }} />}
  />
);
