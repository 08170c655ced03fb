import type { FlowContext } from './flowContext.ts';
import { introduced } from './introduced.ts';
import { tap } from './tap.ts';

/** A notification opens its post. Then the user writes to the help desk with a picture, and replies to the answer. */
export default async ({ open, standIn }: FlowContext) => {
  const ann = await open('ann@example.com');
  await ann.evaluate(introduced);
  const press = (name: string | RegExp) => tap(ann.getByRole('button', { name, exact: true }).last());
  const type = (name: string | RegExp, text: string) => ann.getByRole('textbox', { name }).fill(text);

  await press(/^Notifications: \d/);
  await tap(ann.getByRole('button', { name: /^New post: / }).first());
  await ann.getByRole('button', { name: /^Like/ }).last().waitFor();
  await press('Back');
  await ann.getByRole('heading', { name: 'Notifications' }).waitFor();
  await press('Back');

  await press('Menu');
  await press('Help');
  await ann.frameLocator('iframe').getByText('Help centre').waitFor();
  await press('More actions');
  await tap(ann.getByRole('menuitem', { name: 'Inquiry' }));
  await ann.getByText('Moving a game to another season').waitFor();
  await press('NEW');
  await type(/^Title/, 'The icon is blurred');
  await type('Write the details...', 'Have a look at this.');
  await press('Attach File');
  // The wait for the chooser starts along with the press: started after it, it could miss the
  // event.
  const [chooser] = await Promise.all([ann.waitForEvent('filechooser'), press('Choose Photo')]);
  await chooser.setFiles('src/img/app/icon.png');
  await ann.getByRole('button', { name: 'Remove: icon.png' }).waitFor();
  await press('SEND');
  await ann.getByText('Inquiry completed').waitFor();
  await press('OK');

  await press(/^The icon is blurred/);
  await ann.getByText(/^Hello Ann Baker/).waitFor();
  // An image element exists before its file has arrived; a width above 0 shows that the picture
  // was really loaded.
  await ann.waitForFunction(() =>
    [...document.images].some(({ src, naturalWidth }) => src.endsWith('/icon.png') && naturalWidth > 0),
  );
  // This has to be set before the message is sent, since the Retry button is expected only after a
  // failure.
  standIn.failNext(/PUT .*tickets/, 'offline', /GET .*comments/);
  await type('Send message...', 'It is fine after a restart.');
  await press('Send');
  await press('Retry');
  // Every div around the message has the same text, so the dir attribute narrows the match to the
  // element of the text itself.
  await ann
    .locator('div', { hasText: /^It is fine after a restart\.$/ })
    .and(ann.locator('[dir]'))
    .waitFor();
};
