import type { WebPageProps } from './WebPage';

/** A web page inside the app. The browser keeps its history and shows its errors. */
export const WebPage = ({ url, name }: WebPageProps) => (
  <iframe title={name} src={url} style={{ flex: 1, border: 0, backgroundColor: '#ffffff' }} />
);
