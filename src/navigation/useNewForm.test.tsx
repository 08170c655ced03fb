/*
 * Puts a value into the store field behind a form, as another form could have left it, then opens
 * the form as a modal and expects its labelled input to be empty. Both undefined and an empty text
 * pass.
 */
import { act, screen } from '@testing-library/react-native';
import { mountApp } from '../../test/app';
import { markGuidesSeen } from '../../test/markGuidesSeen';

test.each([
  ['addEquipment', 'Equipment Name', 'equipment.formData.name'],
  ['addEvent', 'Title', 'event.formData.title'],
  ['addLocation', 'Name', 'location.data.name'],
  ['addMatchOffer', 'Title', 'matchOffer.formData.title'],
  ['addOpponentMember', 'Nickname', 'opponentMember.data.name'],
  ['addTeam', 'Name', 'team.data.name'],
] as const)('%s opens without what another form has left', async (route, label, field) => {
  await markGuidesSeen();
  const app = await mountApp();
  await act(() => void app.actions.change(field, 'Left'));
  await app.openModal(route);
  expect((await screen.findByLabelText(label)).props.value).toBeFalsy();
});
