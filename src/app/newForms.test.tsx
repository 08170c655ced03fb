/*
 * Checks that a form starts empty even if an earlier one left values in the store, and that a
 * retry after a crash doesn't empty it again. The first test takes real forms one by one; the
 * second puts its own `Form` in place of the theme screen and records in `names` what each render
 * has read.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useStore } from '@/store/kit/hooks';
import { mountApp } from '../../test/app';
import { markGuidesSeen } from '../../test/markGuidesSeen';

const mockForm = jest.fn();
// The name has to begin with `mock`, or Jest refuses the reference from this hoisted factory. It
// is read inside `Theme`, thus not before the constant above exists.
jest.mock('@/screens/appearance', () => ({ screens: { Theme: () => mockForm() } }));

test.each([
  ['addEquipment', 'Equipment Name', 'equipment.formData.name'],
  ['addEvent', 'Title', 'event.formData.title'],
  ['addLocation', 'Name', 'location.data.name'],
  ['addMatchOffer', 'Title', 'matchOffer.formData.title'],
  ['addOpponentMember', 'Nickname', 'opponentMember.data.name'],
  ['addTeam', 'Name', 'team.data.name'],
  ['addTeam', 'Enter Referral Code', 'referral.data.referralCode'],
] as const)('%s opens without what another form has left', async (route, label, field) => {
  await markGuidesSeen();
  const app = await mountApp();
  await act(() => void app.actions.change(field, 'Left'));
  await app.openModal(route);
  expect((await screen.findByLabelText(label)).props.value).toBeFalsy();
});

const names: unknown[] = [];
let isBroken = false;
const Form: Screen = () => {
  useOwnForm(['team']);
  names.push(useStore(({ team }) => team.data.name));
  if (isBroken) throw new Error('Broken');
  return null;
};
Form.prepare = ({ actions }) => actions.clearTeam();

test('a new form’s first render is an empty one, and a "Retry" after a crash keeps what was typed', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // React logs caught errors
  mockForm.mockResolvedValue(Form);
  const app = await mountApp();
  await act(() => void app.actions.change('team.data.name', 'Left'));
  await app.openModal('theme');
  await waitFor(() => expect(names).not.toHaveLength(0));
  expect(names).not.toContain('Left');
  isBroken = true;
  await act(() => void app.actions.change('team.data.name', 'Typed'));
  // Mended before the press, so that the retry can render to the end; the last recorded name then
  // tells whether the team was emptied again.
  isBroken = false;
  await app.user.press(await screen.findByRole('button', { name: 'Retry' }));
  expect(names.at(-1)).toBe('Typed');
});
