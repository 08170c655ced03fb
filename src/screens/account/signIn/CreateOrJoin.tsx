/*
 * Greets the user by name if the store has one, then offers two ways on. Both buttons open
 * onboarding through this screen and differ in the mode they pass, 'create' or 'join'.
 */
import { Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { locale, t } from '@/i18n/t';
import { openOnboarding } from '@/navigation/openers/openOnboarding';
import type { ScreenProps } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

/** For a signed-in user without a team. */
export function CreateOrJoin(screen: ScreenProps) {
  const s = useStyles();
  const name = useStore(({ auth }) => auth.user?.name);
  return (
    <>
      {name && <Text style={s.text}>{isPolite() ? `${name} さん` : name}</Text>}
      <Text role="heading" style={s.title}>
        {t('welcomeToKolvane')}
      </Text>
      <Text style={[s.text, { marginBottom: 12 }]}>{t('createOrJoinTeam')}</Text>
      <Button isCard text="createNewTeam" onPress={() => openOnboarding(screen, 'create')} />
      <Button isCard text="joinExistingTeam" description="invited" onPress={() => openOnboarding(screen, 'join')} />
    </>
  );
}

/**
 * Compares the whole locale tag, not just the language, so a tag such as 'ja-GB' gets the bare
 * name. With 'ja-JP' the name Ken is shown as "Ken さん".
 */
const isPolite = () => ['ja-JP', 'ja-US'].includes(locale.tag);

const useStyles = styles((colors) => ({
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  text: { alignSelf: 'stretch', fontSize: 16, lineHeight: 24, textAlign: 'center', color: colors.primaryText },
}));
