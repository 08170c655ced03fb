/*
 * Enters a cup tie through the app's form and compares the score after each change that matters.
 * Some goals are put straight into the store and others typed in, and the board has to add up
 * both. Goals, shootout and names are then looked for on the score page, the score list, Home and
 * the event, so a changed goal affects the expectations down to the last line.
 */
import type { Page } from 'playwright-core';
import type { FlowContext } from './flowContext.ts';
import { button, click, openWithoutWaits, press, sees, toggle } from './pageActions.ts';
import { tap } from './tap.ts';

/**
 * Places of the Add buttons in the document, counted from 0. They depend on the order of the
 * form's sections.
 */
const ADD = { goal: 0, card: 1, substitution: 2, mvp: 3 };

const seesBoard = (page: Page, ...columns: string[]) =>
  Promise.all(columns.map((name) => page.getByRole('group', { name, exact: true }).waitFor()));

/** A cup tie, from the tab bar to every card that shows it: 2–0, 2–2, 3–3 after extra time, 4–2 on penalties. */
export default async ({ open, standIn: { store } }: FlowContext) => {
  const tom = await openWithoutWaits(open, 'tom@example.com');
  const add = (kind: keyof typeof ADD) => tap(button(tom, 'Add').nth(ADD[kind]));
  /** Waits for the new row too: it moves the buttons below it, which a click would then miss. */
  const saveEntry = async (row: string | RegExp) => {
    await press(tom, 'SAVE');
    await button(tom, row).waitFor();
  };
  const choose = async (row: RegExp, choice: string | RegExp) => {
    await click(tom, row);
    await click(tom, choice);
  };

  await tom.getByRole('tab', { name: 'Scores' }).click();
  await press(tom, 'Add Score');
  await click(tom, 'Get Started');
  await press(tom, 'Add New Game');
  // One text for each of the first six steps but the last, which picks the players. Waiting for it
  // keeps NEXT from being pressed before the step has loaded.
  for (const loaded of ['(1/10)', 'Eastbank Pitch 1', 'Union 04', 'Autumn round', 'City Division 3']) {
    await sees(tom, loaded);
    await press(tom, 'NEXT');
  }
  for (const name of [/^Leo Marsh/, /^Mira Costa/, /^Iris Blum/]) await click(tom, name);
  await press(tom, 'NEXT');
  await sees(tom, '(7/10)');

  // The plain goals come from the server. One is in the wrong half, and one was never scored.
  const { id: eventId, teamId, opponentId, title } = store.rows('events').at(-1)!;
  const opponent = store.get('opponents', opponentId)!.name;
  const memberId = (name: string) => store.find('members', { teamId, name })!.id;
  // Periods 0 to 3 are the two halves and the two parts of extra time. The five goals stored below
  // make it 3–2.
  const [mira, theirs] = [{ goalTeamMemberId: memberId('Mira Costa') }, { opponentId, opponentGoal: true }];
  for (const goal of [
    { period: 0, time: 31, ...mira },
    { period: 0, time: 25, ...theirs },
    { period: 1, time: 44, ...mira },
    { period: 2, time: 9, ...mira },
    { period: 3, time: 14, ...theirs },
  ])
    store.add('goals', { teamId, eventId, ...goal });

  await add('goal');
  await choose(/^Goal/, /^Leo Marsh/);
  await toggle(tom, 'Penalty Kick');
  await saveEntry(/^Leo \(PK\)/);
  await add('goal');
  await choose(/^Goal/, /^Iris Blum/);
  await choose(/^Half/, 'Second Half');
  await toggle(tom, 'Own Goal');
  await saveEntry(/Iris \(OG\)/);
  // Leo's penalty makes it 4–2, and the own goal by Iris counts for the opponent: 4–3.
  await seesBoard(tom, 'FT 4 - 3');
  await press(tom, /1H 25'/);
  await click(tom, 'Edit');
  // The opponent's goal moves to the other half, which leaves the total as it is.
  await choose(/^Half/, 'Second Half');
  await press(tom, 'SAVE');
  await sees(tom, "2H 25'");
  await button(tom, 'Delete').waitFor();
  await press(tom, 'Back');
  await press(tom, /2H 44'/);
  await click(tom, 'Delete');
  await click(tom, 'OK');
  // Without Mira's goal in minute 44 it is 3–3.
  await seesBoard(tom, 'FT 3 - 3');

  await add('card');
  // The lookahead keeps the Card Type row from matching.
  await choose(/^Card(?! Type)/, /^Mira Costa/);
  await saveEntry(/Mira Costa Yellow/);
  await add('substitution');
  await choose(/^Out/, /^Leo Marsh/);
  await saveEntry(/Leo Marsh ▶/);
  await add('mvp');
  await choose(/^MVP/, /^Mira Costa/);
  await saveEntry('Mira Costa');
  await toggle(tom, 'Extra Time');
  await toggle(tom, 'Penalty Shootout');
  // The boxes are found by their place: ours comes first, then the opponent's.
  await tom.getByRole('textbox').nth(0).fill('4');
  await tom.getByRole('textbox').nth(1).fill('2');
  await press(tom, 'NEXT');
  await sees(tom, '(8/10)');
  await press(tom, 'NEXT');
  await sees(tom, 'Confirm Score');
  await press(tom, 'NEXT');
  await press(tom, 'DONE');
  await press(tom, 'View Score');
  await button(tom, 'More actions').waitFor();
  // First half: Mira and Leo. Second half: the own goal and the moved one. Extra time: one goal
  // for each side. That adds up to 3–3, and the shootout is kept apart from it.
  await seesBoard(tom, '1H 2 - 0', '2H 0 - 2', 'ET1 1 - 0', 'ET2 0 - 1', 'PK 4 - 2', 'FT 3 - 3');
  for (const entry of [/^Leo \(PK\)/, /Iris \(OG\)/, /Mira Costa Yellow/, /Leo Marsh ▶/, 'Mira Costa'])
    await button(tom, entry).waitFor();

  await press(tom, 'Back');
  await button(tom, /3 - 3\s*4 PK 2/).waitFor();
  await tom.getByRole('tab', { name: 'Home' }).click();
  await button(tom, new RegExp(`Eastbank Rovers 3 .*${opponent} 3$`)).waitFor();
  await tom.getByRole('tab', { name: 'Events' }).click();
  await click(tom, new RegExp(title));
  // The event shows the shootout in brackets behind the goals, 4 for us and 2 for them.
  await Promise.all([sees(tom, '3 (4)'), sees(tom, '3 (2)')]);
};
