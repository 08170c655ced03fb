/**
 * Writes a request's path as a template: encodePath`topics/chat_${roomId}/users`. Its values are encoded, so none can
 * change where the request goes.
 */
export const encodePath = (texts: TemplateStringsArray, ...values: (string | number)[]) =>
  texts.reduce((path, text, i) => path + encodeURIComponent(values[i - 1]!) + text);

/** Servers, and proxies before them, may decode a path several times. */
function decodeFully(text: string): string {
  const decoded = text.replace(/%([0-7][\da-f])/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16)));
  return decoded === text ? text : decodeFully(decoded);
}

/**
 * Whether a path has a step up, as in "a/../b". URL parsers drop line breaks and tabs, and take "\" for "/".
 */
export const hasStepUp = (path: string) =>
  decodeFully(path.split(/[?#]/)[0]!)
    .replace(/[\t\r\n]/g, '')
    .split(/[/\\?#;]/)
    .includes('..');
