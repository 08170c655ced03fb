import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { ScrollView } from '../layout/ScrollView';
import { Link } from './Link';

interface BulletListProps {
  items: readonly (string | { text: string; subText: string })[];
}
interface SpecViewProps extends BulletListProps {
  /** A URL shown below the list. */
  link?: string;
}

/** A page with a bulleted list. */
export function SpecView({ items, link }: SpecViewProps) {
  const s = useStyles();
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content} bounces={false}>
      <BulletList items={items} />
      {link && (
        <View style={s.link}>
          <Link text={{ text: link }} url={link} />
        </View>
      )}
    </ScrollView>
  );
}

/** The bulleted list without the page around it. */
export function BulletList({ items }: BulletListProps) {
  const s = useStyles();
  return items.map((item, index) => {
    const { text, subText } = typeof item === 'string' ? { text: item, subText: '' } : item;
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: two items may read the same, and they hold no state
      <Bullet key={index}>
        <Text style={s.text}>{text.trim()}</Text>
        {subText ? <Text style={s.subText}>{subText}</Text> : null}
      </Bullet>
    );
  });
}

/** One item of a bulleted list. `color` is that of the dot. */
export function Bullet({ color, children }: { color?: string; children: ReactNode }) {
  const s = useStyles();
  return (
    <View style={s.item}>
      <View style={[s.dot, !!color && { backgroundColor: color }]} />
      <View style={s.texts}>{children}</View>
    </View>
  );
}

const DOT = 12;
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { ...column, paddingHorizontal: 16, paddingVertical: 8 },
  item: { flexDirection: 'row', gap: 16, paddingVertical: 8 },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, marginTop: 5, backgroundColor: colors.mainColor },
  texts: { flex: 1, gap: 8 },
  text: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
  subText: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  link: { marginLeft: DOT + 16, paddingVertical: 8 },
}));
