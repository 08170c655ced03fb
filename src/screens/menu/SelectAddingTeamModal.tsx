/*
 * Offers two ways to another team in a modal that is dark whatever theme the app has. Each choice
 * first closes the modal and then pushes the next screen. The picture fills the background, the
 * scrolling content lies over it, and the close button comes last so that it stays on top and
 * doesn't scroll away.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import { Evening } from '@/img/scenes/Evening';
import type { Screen } from '@/navigation/screen';
import { darkTheme } from '@/theme/colors';
import { styles, ThemeContext } from '@/theme/theme';

/** The choice between creating another team and joining one. */
export const SelectAddingTeamModal: Screen = (screen) => (
  <ThemeContext value={darkTheme}>
    <Choice {...screen} />
  </ThemeContext>
);

/**
 * A component of its own, because a theme context reaches only what is rendered below its
 * provider: hooks called in the modal itself would still get the outer theme.
 */
const Choice: Screen = ({ navigator }) => {
  const s = useStyles();
  // The insets are added to the fixed distances. With a top inset of 44 the button starts at 52
  // and the content's padding is 100, which keeps the text clear of both the status bar and the
  // button.
  const { top, bottom } = useSafeAreaInsets();
  const create = async () => {
    // The push has to wait until the modal is gone, so that the new screen isn't opened while the
    // modal still covers the page.
    await navigator.dismissModal();
    return navigator.push('addTeam');
  };
  // Follows the same order as `create`. Both return the promise of the push, so `Button` gets one
  // that lasts until the navigation is done.
  const join = async () => {
    await navigator.dismissModal();
    return navigator.push('teams');
  };
  return (
    <View style={s.page}>
      <View style={StyleSheet.absoluteFill}>
        <Evening />
      </View>
      <ScrollView contentContainerStyle={[s.content, { paddingTop: 56 + top, paddingBottom: 24 + bottom }]}>
        <Text role="heading" style={s.text}>
          {t('addTeam')}
        </Text>
        <Text style={s.text}>{t('selectAddingTeam')}</Text>
        <Button isCard type="normal" text="createNewTeam" onPress={create} />
        <Button isCard type="normal" text="joinExistingTeam" description="invited" onPress={join} />
      </ScrollView>
      <View style={{ position: 'absolute', top: 8 + top, left: 8 }}>
        <IconButton icon="close" name={t('label.close')} color="#ffffff" onPress={() => navigator.dismissModal()} />
      </View>
    </View>
  );
};

/**
 * The colours are fixed, not taken from the theme, since they have to suit the picture behind
 * them.
 */
const useStyles = styles(() => ({
  page: { flex: 1, backgroundColor: '#000000' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingHorizontal: 32 },
  text: { fontSize: 15, fontWeight: '700', textAlign: 'center', color: '#ffffff' },
}));
