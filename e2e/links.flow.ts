import type { FlowContext } from './flowContext.ts';
import { tap } from './tap.ts';

/** A link opened while signed out is followed after sign-in. The window is wide, so the app is in its phone frame. */
export default async ({ open, standIn }: FlowContext) => {
  const event = standIn.store.rows('events').find(({ title }) => title === 'Film night at the hall')!;
  const size = { width: 1200, height: 900 };
  const page = await open(undefined, { size, path: `teams/${event.teamId}/events/${event.id}` });
  const phone = page.frameLocator('iframe');
  const press = (name: string) => tap(phone.getByRole('button', { name, exact: true }).first());
  await press('Close');
  await press('Log In with Email');
  await phone.getByPlaceholder('Email').fill('bob@example.com');
  await phone.getByPlaceholder('Password').fill('demo');
  await press('Log In');
  await phone.getByRole('heading', { name: event.title }).waitFor();

  await page.reload();
  await phone.getByRole('heading', { name: 'Alder Park Comets' }).waitFor();
};
