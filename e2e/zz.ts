/*
 * Changes the last radio choice of one offer on the Events tab and saves it, taking screenshots on
 * the way, then prints what the store holds. A failing step is logged and pictured instead of
 * thrown, so the end is still reached.
 */
import { setup } from './zzlib.ts';
const { standIn, open, end } = await setup();
const { page, press, text, shot } = await open('yuki@example.com');
try {
await page.getByRole('tab', { name: 'イベント' }).click();
await text('リスト');
await text('募集');
await page.getByText('午後のグラウンドが空いています').last().waitFor();
await page.getByRole('button', { name: 'その他の操作', exact: true }).first().click();
await shot('menu');
await text('募集状況を変更する');
await shot('sheet');
await page.getByRole('radio').last().click();
await press('保存する');
await shot('closed');
console.log(standIn.store.where('matchOffers', { title: '午後のグラウンドが空いています' }).map((o) => [o.isOpen, o.eventStartsAt, o.fee, o.locationId]), standIn.store.rows('matchOfferFiles').length);
} catch (e) { console.log(String(e).slice(0, 500)); await shot('failed'); }
await end();
