/*
 * Stacks three coloured cards, each with a title, a description and a picture, built from one
 * constant list. The middle card is mirrored, so the pictures alternate between the right and the
 * left side.
 */
import { StyleSheet, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { ExMembers, Family, Friends } from '@/img/scenes/followers';

/**
 * Each name is both the React key and a part of two translation keys, such as
 * followerWelcomeSlide.fenwix.family.title, so renaming one means renaming its texts.
 */
const cards = [
  { name: 'ob_og', Picture: ExMembers, backgroundColor: '#BAFFD9', isMirrored: false },
  { name: 'family', Picture: Family, backgroundColor: '#FFCA8B', isMirrored: true },
  { name: 'friends', Picture: Friends, backgroundColor: '#B0FFFF', isMirrored: false },
] as const;

/** Who might follow a team. The cards have Fenwix's colours in every theme. */
export const FenwixWelcomeSlide = () => (
  <View style={s.cards}>
    {cards.map(({ name, Picture, backgroundColor, isMirrored }) => (
      <View key={name} style={[s.card, { backgroundColor }, isMirrored && s.mirrored]}>
        <View style={s.texts}>
          <Text style={[s.title, isMirrored && s.right]}>{t(`followerWelcomeSlide.fenwix.${name}.title`)}</Text>
          <Text style={[s.text, isMirrored && s.right]}>{t(`followerWelcomeSlide.fenwix.${name}.desc`)}</Text>
        </View>
        <View style={s.picture}>
          <Picture />
        </View>
      </View>
    ))}
  </View>
);

/**
 * The negative margin widens the cards by 16 on both sides, and their own padding of 16 brings the
 * content back in line.
 */
const s = StyleSheet.create({
  cards: { gap: 8, marginHorizontal: -16 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 104, paddingHorizontal: 16, borderRadius: 8 },
  mirrored: { flexDirection: 'row-reverse' },
  texts: { flex: 1, gap: 4, paddingVertical: 8 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '700', color: '#13334C' },
  text: { fontSize: 14, lineHeight: 20, color: '#13334C' },
  right: { textAlign: 'right' },
  picture: { width: 132 },
});
