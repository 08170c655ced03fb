/*
 * Lists the demo accounts that the configured server offers and signs in as the one tapped. An
 * account from the list goes through the normal e-mail login, while the fixed rows call the
 * Facebook and Apple actions with made-up identities, passing over the platform's own dialogs. A
 * link to the server's mail page serves the password reset.
 */
import { useEffect, useState } from 'react';
import { Linking, Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ItemRow } from '@/components/rows/ItemRow';
import { appConfig } from '@/config/appConfig';
import type { Actions } from '@/store/kit/types';
import { useTheme } from '@/theme/theme';
import { uuid } from '@/utils/ids';
import { FieldCard } from './FieldCard';

const site = `${appConfig.protocol}://${appConfig.domain}`;

/**
 * The e-mail is also the row's key, so it must be unique. Role and team may be empty: a role
 * 'coach' without a team gives the subtitle "coach", and with neither it is "no team yet".
 */
interface Account {
  email: string;
  password: string;
  name: string;
  role: string;
  team: string;
}

/** One-tap sign-in as the demo's users. */
export function DemoAccounts({ actions }: { actions: Actions }) {
  const { secondaryText } = useTheme();
  // Stays empty if the request fails or the reply isn't JSON, and then nothing is drawn, not even
  // the fixed rows.
  const [accounts, setAccounts] = useState<readonly Account[]>([]);
  useEffect(() => {
    fetch(`${site}/demo/accounts`)
      .then((reply) => reply.json())
      .then(setAccounts)
      .catch(() => {}); // not the stand-in
  }, []);
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!accounts.length) return null;
  const enter = ({ email, password }: Account) => {
    actions.cancelSignIn();
    // Must come before postLogin, which gets no arguments. It replaces both values at once, so
    // nothing typed earlier is mixed in.
    actions.change('credentials', { email, password });
    void actions.postLogin();
  };
  // A fixed id such as 'demo-ann' stands for the same person on each tap, while uuid() runs on
  // each press and so gives a new identity every time.
  const withFacebook = (idStr: string) =>
    actions.fblogin({ idStr, accessToken: 'demo', expirationDate: new Date().toISOString() });
  const withApple = (idStr: string) =>
    actions.appleLogin({ idStr, email: '', name: '', idToken: 'demo', authCode: 'demo', nonce: 'demo' });
  return (
    <>
      <Text style={{ marginTop: 16, color: secondaryText }}>Demo accounts of this test server</Text>
      <FieldCard>
        {accounts.map((account) => (
          <ItemRow
            key={account.email}
            title={account.name}
            subtitle={[account.role, account.team].filter(Boolean).join(', ') || 'no team yet'}
            onPress={() => enter(account)}
          />
        ))}
        <ItemRow title="Ann Baker" subtitle="through Facebook" onPress={() => withFacebook('demo-ann')} />
        <ItemRow title="Somebody new" subtitle="through Facebook" onPress={() => withFacebook(uuid())} />
        <ItemRow title="Ann Baker" subtitle="through Apple" onPress={() => withApple('demo-ann')} />
        <ItemRow title="Somebody new" subtitle="through Apple" onPress={() => withApple(uuid())} />
      </FieldCard>
    </>
  );
}

/** The stand-in sends no e-mails; this links to its page that lists them. */
export const MailsLink = () => (
  <Button
    type="flat"
    icon="mail-outline"
    text={{ text: 'E-mails of this test server' }}
    onPress={() => Linking.openURL(`${site}/mails`)}
  />
);
