/*
 * Splits a text with `linksIn` and draws the parts inside one outer `Text`, so links wrap with the
 * words around them and `numberOfLines` counts for the whole.
 */
import { Linking, type StyleProp, Text, type TextStyle } from 'react-native';
import { styles } from '@/theme/theme';
import { linksIn } from '@/utils/links';

interface LinkedTextProps {
  children: string;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** What somebody wrote: web and e-mail addresses in it open. */
export function LinkedText({ children, numberOfLines, style }: LinkedTextProps) {
  const s = useStyles();
  // The key is `at`, not the address, which may occur twice in one text. When an address can't be
  // opened, the rejection is swallowed and the tap does nothing.
  return (
    <Text numberOfLines={numberOfLines} style={[s.text, style]}>
      {linksIn(children).map(({ text, address, at }) =>
        address ? (
          <Text key={at} role="link" style={s.link} onPress={() => Linking.openURL(address).catch(() => {})}>
            {text}
          </Text>
        ) : (
          text
        ),
      )}
    </Text>
  );
}

const useStyles = styles((colors) => ({
  text: { fontSize: 16, lineHeight: 23, color: colors.secondaryText },
  link: { color: colors.textLink, textDecorationLine: 'underline' },
}));
