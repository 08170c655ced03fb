/*
 * Cuts a string into pieces with `splitLinks` and draws those that have an address as pressable
 * texts. They are nested in one outer `Text`, so links and plain pieces wrap together as a single
 * paragraph.
 */
import { Text, type TextProps } from 'react-native';
import { openPage } from '@/platform/openPage';
import { styles } from '@/theme/theme';
import { splitLinks } from '@/utils/links';

interface LinkedTextProps extends Pick<TextProps, 'numberOfLines' | 'style' | 'role' | 'onPress'> {
  children: string;
  /** For a text on a background that isn't the theme's. */
  linkColor?: string;
}

/** Text whose web and e-mail addresses are links. */
export function LinkedText({ children, style, linkColor, ...rest }: LinkedTextProps) {
  const s = useStyles();
  // The caller's `style` comes after the default and overrides it. Links set no size of their own
  // and inherit the outer text's.
  return (
    <Text {...rest} style={[s.text, style]}>
      {splitLinks(children).map(({ text, address, at }) =>
        address ? (
          <Text
            key={at}
            role="link"
            style={[s.link, !!linkColor && { color: linkColor }]}
            onPress={() => openPage(address)}
          >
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
