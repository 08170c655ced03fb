/*
 * Lays out one page of the introduction: texts and picture in a scrolling part, with dots and
 * buttons below it. The foot lies outside the scroll view, so the buttons stay in reach when a
 * small screen or large text makes the page scroll. It keeps no state; its parent decides what the
 * buttons do.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ScrollView } from '@/components/layout/ScrollView';
import { PageDots } from '@/components/slides/PageDots';
import { balanced } from '@/components/text/balanced';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';

export interface WalkThroughPage {
  titleTxt: TextKey;
  descriptionTxt: TextKey;
  btnTxt: TextKey;
  img: ReactNode;
}
interface WalkThroughContentProps extends WalkThroughPage {
  selectedPage: number;
  count: number;
  btnAction: () => void;
  onSkip: () => void;
}

/**
 * The page's own content is taken out by name, and the rest, position and handlers, stays together
 * in page for the foot.
 */
export function WalkThroughContent({ titleTxt, descriptionTxt, btnTxt, img, ...page }: WalkThroughContentProps) {
  const s = useStyles();
  return (
    <View style={s.fill}>
      <ScrollView style={s.fill} contentContainerStyle={s.page}>
        <View style={s.texts}>
          <Text role="heading" {...balanced} style={s.title}>
            {t(titleTxt)}
          </Text>
          <Text {...balanced} style={s.text}>
            {t(descriptionTxt)}
          </Text>
        </View>
        <View style={s.picture}>{img}</View>
      </ScrollView>
      <View style={s.foot}>
        <PageDots count={page.count} index={page.selectedPage} />
        <Button text={btnTxt} onPress={page.btnAction} />
        <Button type="flat" text="skipAction" onPress={page.onSkip} />
      </View>
    </View>
  );
}

/**
 * flexGrow lets short content fill the view, which gives 'space-evenly' room to spread. The texts'
 * minimum height evens out the pages: two title lines and three text lines need 2 × 38 + 12 + 3 ×
 * 22 = 154, so they still take 168.
 */
const useStyles = styles((colors) => ({
  fill: { flex: 1 },
  page: { flexGrow: 1, justifyContent: 'space-evenly', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  texts: { minHeight: 168, gap: 12 },
  title: { fontSize: 28, lineHeight: 38, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  text: { maxWidth: 420, fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
  picture: { width: '100%', maxWidth: 420 },
  foot: { alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 8 },
}));
