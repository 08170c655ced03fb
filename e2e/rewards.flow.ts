import assert from 'node:assert/strict';
import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

/** An administrator accepts a gift with a looked-up address, and shows a coupon at the till. */
export default async ({ open, standIn }: FlowContext) => {
  const yuki = await open('yuki@example.com');
  const press = (name: string | RegExp) => tap(yuki.getByRole('button', { name, exact: true }).last());
  const field = (name: string) => yuki.getByRole('textbox', { name, exact: true });

  await press('Menu');
  await press('Follower Messages');
  await press('Confirm the Gift Request');
  await press('Accept');
  await field('Last Name').fill('佐藤');
  await field('First Name').fill('由紀');
  await field('Postcode').fill('231-0001');
  await press('Search');
  await field('Address').fill('4-5-6');
  await field('Phone no.').fill('045-111-2222');
  await press('SAVE');
  await press('Ok');
  await field('Postcode').waitFor({ state: 'detached' });
  await tap(yuki.getByRole('button', { name: 'Shipping Address' }).first());
  await yuki.getByText('神奈川県 横浜市中区港町 4-5-6').waitFor();
  assert.equal(standIn.store.where('gifts', { status: 'ACCEPTED' }).length, 1);
  await press('Back');
  await press('Back');

  await tap(yuki.getByRole('link', { name: /ボール10%OFF/ })); // an ad in the feed
  await press('Redeem Coupon');
  await press(/試合球・練習球/);
  // A trial click waits until the element is at rest and nothing covers it.
  await yuki.getByText('A29012345678B').click({ trial: true });
  await yuki.getByText('他の割引との併用はできません。').click({ trial: true });
  await press('Close');
  await yuki.getByText('A29012345678B').first().waitFor({ state: 'detached' });
};
