/** A web page inside the app. */
export const WebPage = ({ url, name }: { url: string; name: string }) => (
  <iframe title={name} src={url} style={{ flex: 1, border: 0 }} />
);
