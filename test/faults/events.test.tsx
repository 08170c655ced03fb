import { screen, within } from '@testing-library/react-native';
import { markGuidesSeen } from '../markGuidesSeen';
import { type FaultApp, testFaults, type Variant } from './faultTable';

const { store } = globalThis.standIn;
const titles = ['Rose Cup, second round: Harbor Hawks', 'Season picnic'] as const;
let ids: number[];
const eventOf = (variant: Variant) => store.get('events', ids[variant]!);

beforeEach(async () => {
  const events = titles.map((title) => store.find('events', { title })!);
  ids = events.map(({ id }) => id);
  for (const event of events) store.update('events', event, { publishLevel: 'fan' });
  // Without earlier answers, the count of those stored for an event starts at 0.
  store.remove('attendances', {});
  await markGuidesSeen();
});

async function openEvent({ open }: FaultApp, variant: Variant) {
  await open('event', { eventId: ids[variant]! });
  await screen.findByRole('heading', { name: titles[variant] });
}

const contents = ['Bring water', 'Bring gloves'] as const;
testFaults('an edited event', {
  call: /PUT .*\/events\/\d+$/,
  async prepare(app, variant) {
    await openEvent(app, variant);
    await app.press('More actions');
    await app.press('Edit');
    await app.type('Content', contents[variant]);
    return 'SAVE';
  },
  // The title is compared too, so an edit that carried the other event's title wouldn't count as
  // stored.
  stored: (variant) =>
    Number(eventOf(variant)?.content === contents[variant] && eventOf(variant)?.title === titles[variant]),
  failureText: /^The event “.+” was not saved/,
  lookUp: /GET .*\/events\/\d+$/,
  field: { name: 'content', value: contents[0] },
});

testFaults('an event deleted from its card', {
  call: /DELETE .*\/events\/\d+$/,
  async prepare({ user, press, button }, variant) {
    await user.press(await button('Events', 'tab'));
    await user.press(await button('List', 'tab'));
    // The title's own button doesn't contain the menu. Going up to the nearest parent that does
    // finds the card of this event and not its neighbour's.
    let card = await button(titles[variant]);
    while (!within(card).queryByRole('button', { name: /^More actions/ })) card = card.parent!;
    await user.press(within(card).getByRole('button', { name: /^More actions/ }));
    await press('Delete');
    return 'OK';
  },
  // The change is a missing row, so the count is 1 once the event is gone.
  stored: (variant) => Number(!eventOf(variant)),
  failureText: /^The event “.+” was not deleted/,
  isRepeated: true,
});

testFaults('an attendance answer', {
  call: /(POST|PUT) .*\/attendances/,
  role: 'checkbox',
  async prepare(app, variant) {
    await openEvent(app, variant);
    return 'Theo Baker: Going';
  },
  stored: (variant) => store.where('attendances', { eventId: ids[variant], going: true }).length,
  failureText: /^The answer of Theo Baker to “.+” was not saved/,
  isRepeated: true,
});

testFaults('an event’s privacy', {
  call: /PUT .*\/events\/\d+$/,
  async prepare(app, variant) {
    await openEvent(app, variant);
    await app.press('More actions');
    await app.press('Edit Privacy');
    await app.user.paste(await screen.findByLabelText(/^Message to followers/), contents[variant]);
    return 'Save and Share';
  },
  stored: (variant) => Number(eventOf(variant)?.messageToFollowers === contents[variant]),
  failureText: /^The privacy of “.+” was not changed/,
  lookUp: /GET .*\/events\/\d+$/,
  field: { name: 'messageToFollowers', value: contents[0] },
});
