/** A picked file lasts as long as its page. */
export const hasFile = (uri: string): Promise<boolean> =>
  fetch(uri).then(
    () => true,
    () => false,
  );

export const fileBody = async (uri: string): Promise<Blob> => (await fetch(uri)).blob();

export const formFilePart = async (uri: string, name: string, type: string): Promise<Blob> =>
  new File([await fileBody(uri)], name, { type });

export async function saveFile(url: string, name: string): Promise<void> {
  const reply = await fetch(url);
  if (!reply.ok) throw new Error(`Download refused: ${reply.status}`);
  const address = URL.createObjectURL(await reply.blob());
  Object.assign(document.createElement('a'), { href: address, download: name }).click();
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}

/** Browsers have no photo library, so the picture is downloaded. */
export const savePhoto = (uri: string): Promise<void> => saveFile(uri, 'picture.png');
