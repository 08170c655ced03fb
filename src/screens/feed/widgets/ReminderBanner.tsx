/*
 * Draws a suggestion with a heading, a text, a close button and a button that acts on it. It keeps
 * no state and does not hide itself: the parent decides when to show it and must stop rendering it
 * after onClose. In Japanese a second button opens a page of the tips site, whose address is the
 * configured base with tips appended directly, without a slash in between.
 */
import { Pressable, Text, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { Icon, type IconName } from '@/components/icons/Icon';
import { balanced } from '@/components/text/balanced';
import { appConfig } from '@/config/appConfig';
import { locale, type TextKey, t } from '@/i18n/t';
import { openPage } from '@/platform/openPage';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';

interface ReminderBannerProps {
  icon: IconName;
  /**
   * Used twice: as the heading and in the close button's name, such as 'Close: Add Posts!', so a
   * screen reader can tell several banners apart.
   */
  title: TextKey;
  text: TextKey;
  button: TextKey;
  /** A page of the tips site that tells more, in Japanese. */
  tips: string;
  /** Whether it is a card of its own rather than inside a widget. */
  isCard?: boolean;
  /**
   * Runs the suggestion itself. The banner stays until its parent removes it.
   */
  onPress: () => unknown;
  /**
   * Should make the parent's condition for showing the banner false; PostsWidget passes the store
   * action that records the dismissal.
   */
  onClose: () => unknown;
}

/** A dismissible suggestion for a new team. */
export function ReminderBanner({ icon, title, text, button, tips, isCard, onPress, onClose }: ReminderBannerProps) {
  const s = useStyles();
  const { postModalIconColor } = useTheme();
  return (
    <View style={[s.banner, isCard && s.card]}>
      <View style={s.line}>
        <Icon name={icon} color={postModalIconColor} allowFontScaling={false} style={s.icon} />
        <View style={s.texts}>
          <Text role="heading" {...balanced} maxFontSizeMultiplier={maxTextScale.column} style={s.title}>
            {t(title)}
          </Text>
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.text}>
            {t(text)}
          </Text>
        </View>
        <IconButton icon="close" name={`${t('label.close')}: ${t(title)}`} onPress={onClose} />
      </View>
      <View style={s.buttons}>
        {locale.language === 'ja' && (
          <BannerButton text="learnMoreTips" onPress={() => openPage(appConfig.tipsURL + tips)} />
        )}
        <BannerButton text={button} onPress={onPress} />
      </View>
    </View>
  );
}

/**
 * Calls onPress without arguments, so the press event does not reach the caller's function as an
 * unexpected parameter.
 */
function BannerButton({ text, onPress }: { text: TextKey; onPress: () => unknown }) {
  const s = useStyles();
  return (
    <Pressable role="button" style={({ pressed }) => [s.button, pressed && s.pressed]} onPress={() => onPress()}>
      <Text style={s.deedText}>{t(text)}</Text>
    </Pressable>
  );
}

/**
 * The icon's top margin and the texts' top padding are both 10, which starts them at the same
 * height beside the close button. The buttons may wrap, since two long labels might not fit on one
 * line.
 */
const useStyles = styles((colors) => ({
  banner: { borderRadius: 8, paddingTop: 8, paddingLeft: 16, backgroundColor: colors.readContent },
  card: { backgroundColor: colors.content },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  icon: { marginTop: 10 },
  texts: { flex: 1, gap: 4, paddingTop: 10 },
  title: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  /** Reaches below the close button. */
  text: { marginRight: -40, fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', paddingRight: 4 },
  button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  pressed: { opacity: 0.6 },
  deedText: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.textLink },
}));
