import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';

export interface WebPageHandle {
  /** Goes one page back. On the first page it does nothing. */
  goBack: () => void;
}

export interface WebPageProps {
  url: string;
  name: string;
  /** On iOS, swipes go back and forward through the visited pages. */
  hasHistoryGestures?: boolean;
  /** Shown when the page can't be reached. */
  renderError?: (retry: () => void) => ReactNode;
  ref?: Ref<WebPageHandle>;
}

/** A web page inside the app. */
export function WebPage({ url, hasHistoryGestures, renderError, ref }: WebPageProps) {
  const view = useRef<WebView<object>>(null);
  // A retry mounts a new web view, which starts again at `url`.
  const [attempt, setAttempt] = useState(0);
  useImperativeHandle(ref, () => ({ goBack: () => view.current?.goBack() }));
  return (
    <WebView
      key={attempt}
      ref={view}
      source={{ uri: url }}
      style={{ flex: 1 }}
      allowsBackForwardNavigationGestures={hasHistoryGestures}
      startInLoadingState
      renderLoading={() => <ActivityIndicator size="large" style={{ position: 'absolute', inset: 0 }} />}
      renderError={
        renderError && (() => <View style={StyleSheet.absoluteFill}>{renderError(() => setAttempt(attempt + 1))}</View>)
      }
    />
  );
}
