/*
 * Draws a coupon's code as large text centred in its panel, with the attention text below it. The
 * size comes from the length of the code through `codeTextSize`, and `url` decides whether the
 * panel is a link or a plain view.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { openServerLink } from '@/platform/openPage';
import type { Coupon } from './coupon';

/** From 72 for six characters down to 40 for ten. */
export const codeTextSize = (code: string) => Math.min(72, Math.max(40, 72 - (code.length - 6) * 8));

/** A code to be read out or typed in. If the coupon has a page, a tap opens it. */
export function CodeView({ data }: { data: Coupon }) {
  const { url, attention, backgroundColor, colors } = data;
  // The code may be null, and `codeTextSize` needs a string to measure.
  const code = data.code ?? '';
  const codeText = (
    <View style={s.line}>
      <Text adjustsFontSizeToFit numberOfLines={2} style={[s.code, { fontSize: codeTextSize(code) }]}>
        {code}
      </Text>
    </View>
  );
  // Without a page there is nothing to press, so the attention text is a small grey notice and not
  // the coloured bar of the link.
  if (!url)
    return (
      <View style={s.panel}>
        {codeText}
        {attention ? <Text style={s.notice}>{attention}</Text> : null}
      </View>
    );
  return (
    <Pressable role="link" style={s.panel} onPress={() => openServerLink(url)}>
      {codeText}
      {attention ? (
        <Text style={[s.bar, { color: backgroundColor, backgroundColor: colors.accent }]}>{attention}</Text>
      ) : null}
    </Pressable>
  );
}

const s = StyleSheet.create({
  panel: { flex: 1 },
  line: { flex: 1, justifyContent: 'center' },
  code: { fontWeight: '700', textAlign: 'center', color: '#1B1B1B' },
  notice: { paddingHorizontal: 8, paddingBottom: 12, fontSize: 12, textAlign: 'center', color: '#6b6b6b' },
  bar: { padding: 8, fontSize: 12, lineHeight: 16, fontWeight: '700', textAlign: 'center' },
});
