// E-mails are stored instead of sent. /mails lists them, with working links.
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';

type MailKind = Row<'mails'>['kind'];

/**
 * Only stores a row: the random key is what /mails/<key> later looks up. The default userId of 0
 * suits an invitation, which handleMailPage answers before it requires a user.
 */
export function sendMail({ store }: Pick<RequestContext, 'store'>, to: string, kind: MailKind, userId = 0) {
  const key = crypto.randomUUID();
  return store.add('mails', { to, kind, userId, key });
}

/**
 * The ampersand goes first; done last, it would turn the fresh &lt; into &amp;lt;.
 */
const escapeHtml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');
export const htmlPage = (title: string, body: string, status = 200) =>
  new Response(
    `<!doctype html><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>body{font:16px/1.5 system-ui;max-width:32rem;margin:3rem auto;padding:0 1rem}</style><h1>${title}</h1>${body}`,
    { status, headers: { 'content-type': 'text/html; charset=utf-8' } },
  );
const subjects: Record<MailKind, string> = {
  confirm: 'Confirm your e-mail address',
  email: 'Confirm your new e-mail address',
  password: 'Set a new password',
  invitation: 'Join our team',
};

/** Serves the /mails list and the pages that its links open; undefined for any other URL. */
export function handleMailPage(store: Store, url: URL): Response | undefined {
  if (url.pathname === '/mails') {
    const rows = store
      .rows('mails')
      .toReversed()
      .map(({ to, kind, key }) => `<li>${escapeHtml(to)}: <a href="/mails/${key}">${subjects[kind]}</a>`);
    return htmlPage('E-mails', `<ul>${rows.join('') || '<li>None yet'}</ul>`);
  }
  // The pattern covers the hex digits and hyphens of a UUID.
  const key = /^\/mails\/([\w-]+)$/.exec(url.pathname)?.[1];
  if (!key) return undefined;
  const mail = store.find('mails', { key });
  if (!mail) return htmlPage('This link has expired', '', 404);
  const user = store.get('users', mail.userId);
  const password = url.searchParams.get('password');
  // Comes before the user check and keeps the row, so an invitation link can be opened repeatedly.
  if (mail.kind === 'invitation') return htmlPage(subjects.invitation, '<p>Sign up in the app with this address.</p>');
  if (!user) return htmlPage('This account is gone', '', 404);
  // The form has no action, so it submits to this same URL with ?password=... added, and that
  // second request gets past this check.
  if (mail.kind === 'password' && !password)
    return htmlPage(
      subjects.password,
      '<form><input name="password" type="password" minlength="8"><button>Save</button></form>',
    );
  // Makes the link work once: opening it again finds no row and gets the 404 page. A new address
  // reaches the account only here, from mail.to.
  store.remove('mails', { key });
  if (mail.kind === 'password') store.update('users', user, { password: password! });
  else store.update('users', user, { email: mail.to, confirmed: true });
  return htmlPage('Thank you', '<p>You can go on in the app now.</p>');
}
