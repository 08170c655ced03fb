/*
 * Tests saving pictures, with the platform's saveFile replaced by a mock so that each test decides
 * when and how a download ends. The first two tests press the viewer's own button. The last one
 * starts the download from the store with the whole app mounted, since its message must appear
 * without a viewer.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { saveFile } from '@/platform/files';
import { mountApp } from '../../../test/app';
import { renderComponent } from '../../../test/renderComponent';
import { ImageViewer } from './ImageViewer';

jest.mock('@/platform/files', () => ({ saveFile: jest.fn() }));

const text = (value: string) => ({ Valid: true, String: value });
const files = ['a', 'b', 'c'].map((name) => ({
  url: text(`https://pictures.example/${name}.png`),
  name: text(`${name}.png`),
  fileType: text('image/png'),
}));
const downloads = jest.mocked(saveFile);
// Clears calls and results, so that the check for no downloads isn't upset by an earlier test.
beforeEach(() => downloads.mockReset());

test('the shown picture is saved once, however often the button is pressed', async () => {
  // Set to the promise's resolve function below. Until it is called the download stays unfinished,
  // so the second press falls within the first download.
  let arrive = () => {};
  downloads.mockReturnValue(new Promise((resolve) => (arrive = resolve)));
  const { actions } = await renderComponent(
    <ImageViewer files={files} visible selectImageIndex={2} onRequestClose={() => {}} />,
  );
  await act(async () => actions.setCurrentTeam({ id: 1 } as never));
  // The index counts from zero, the display from one: 2 is shown as 3 of 3.
  expect(screen.getByText('3/3')).toBeOnTheScreen();
  const button = screen.getByRole('button', { name: 'Download' });
  await fireEvent.press(button);
  await fireEvent.press(button);
  await act(async () => arrive());
  expect(downloads.mock.calls.map(([url]) => url)).toEqual(['https://pictures.example/c.png']);
  await waitFor(() => expect(button).toBeEnabled());
});

test('a viewer without pictures has nothing to save', async () => {
  await renderComponent(<ImageViewer files={[]} visible onRequestClose={() => {}} />);
  // The position still starts at one, although there are no files.
  expect(screen.getByText('1/0')).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('button', { name: 'Download' }));
  expect(downloads).not.toHaveBeenCalled();
});

test.each([
  ['Download successful', () => Promise.resolve()],
  ['Download failed', () => Promise.reject(new Error('offline'))],
])('"%s" is shown although no viewer is open any more', async (message, download) => {
  const { actions, getState } = await mountApp();
  downloads.mockImplementation(download);
  await act(async () => actions.downloadFile(files[0]!));
  expect(screen.getByText(message)).toBeOnTheScreen();
  // By now the message has been taken out of the download state, while its text is still on the
  // screen.
  expect(getState().download.message).toBeUndefined();
});
