/*
 * Tests the attachment form through its visible rows, with both native pickers mocked. Each test
 * first queues what the pickers will answer, then renders, then goes through the source menu with
 * choose, and finally compares the files in the store. The answers have to be queued before the
 * matching choose, since the picker is called during it.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getDocumentAsync } from 'expo-document-picker';
import { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } from 'expo-image-picker';
import { renderComponent } from '../../../test/renderComponent';
import { Attachments } from './Attachments';

jest.mock('expo-image-picker');
jest.mock('expo-document-picker');

const photo = (name: string) => ({
  uri: `file:///${name}`,
  fileName: name,
  mimeType: 'image/jpeg',
  width: 8,
  height: 6,
});
/**
 * Queues one answer for the picker's next call. Null stands for a user who cancels: canceled
 * becomes true and there are no assets.
 */
const give = (picker: unknown, assets: object[] | null) =>
  jest.mocked(picker as () => Promise<object>).mockResolvedValueOnce({ canceled: !assets, assets });

/**
 * Returns only when the menu has closed and pending promises have had a turn, so the next choose
 * doesn't press a row in a menu that is still closing.
 */
async function choose(source: string) {
  await fireEvent.press(screen.getByText('Attach File'));
  await fireEvent.press(await screen.findByText(source));
  await waitFor(() => expect(screen.queryByText('Select File')).toBeNull());
  await act(async () => {});
}

test('photos and a document are attached in their order, and taken out again', async () => {
  give(launchImageLibraryAsync, [photo('a.jpg'), photo('b.jpg')]);
  give(getDocumentAsync, [{ uri: 'file:///rules.pdf', name: 'rules.pdf', mimeType: 'application/pdf' }]);
  const { getState } = await renderComponent(<Attachments />);
  await choose('Choose Photo');
  await choose('Select PDF');
  // A function, so that each call reads the store's current state.
  const names = () => getState().files.data.map(({ fileName }) => fileName);
  await waitFor(() => expect(names()).toEqual(['a.jpg', 'b.jpg', 'rules.pdf']));
  expect(getState().files.data[0]).toMatchObject({ type: 'image/jpeg', uri: 'file:///a.jpg', width: 8, height: 6 });
  await fireEvent.press(screen.getByRole('button', { name: 'Remove: b.jpg' }));
  expect(names()).toEqual(['a.jpg', 'rules.pdf']);
});

test('nothing is attached when the user turns back, keeps the camera closed, or picks no PDF', async () => {
  give(launchImageLibraryAsync, null);
  // Permission is refused, so the camera must not be launched at all.
  jest.mocked(requestCameraPermissionsAsync).mockResolvedValueOnce({ granted: false } as never);
  // The picker does return a file here, but of another type, so the form itself has to turn it
  // down.
  give(getDocumentAsync, [{ uri: 'file:///virus.exe', name: 'virus.exe', mimeType: 'application/octet-stream' }]);
  const { getState } = await renderComponent(<Attachments />);
  for (const source of ['Choose Photo', 'Take Photo', 'Select PDF']) await choose(source);
  expect(launchCameraAsync).not.toHaveBeenCalled();
  expect(getState().files.data).toEqual([]);
});
