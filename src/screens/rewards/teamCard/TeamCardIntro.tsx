/*
 * Lays out six translated points about the card on a scrolling page, without any state or store
 * access. Three of them carry a link, nested in the Text of its sentence so that it wraps with the
 * words around it. In the second point the link stands between text1 and text2, so a translation
 * has to divide its sentence at that place.
 */
import { Text } from 'react-native';
import { ScrollView } from '@/components/layout/ScrollView';
import { Link } from '@/components/text/Link';
import { Bullet } from '@/components/text/SpecView';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';

/** Explains the team's point card. */
export const TeamCardIntro: Screen = () => {
  const s = useStyles();
  // Only the targets come from the configuration; the links' captions are translation keys.
  const urls = appConfig.teamCardURLs;
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <Bullet>
        <Text style={s.text}>{t('teamCard.introItem1.text1')}</Text>
        <Text style={s.text}>
          {t('teamCard.introItem1.text2')}
          <Link text="teamCard.introItem1.linkText" url={urls.help} />
        </Text>
        <Text style={s.subText}>{t('teamCard.introItem1.subText')}</Text>
      </Bullet>
      <Bullet>
        <Text style={s.text}>
          {t('teamCard.introItem2.text1')}
          <Link text="teamCard.introItem2.linkText" url={urls.rates} />
          {t('teamCard.introItem2.text2')}
        </Text>
      </Bullet>
      <Bullet>
        <Text style={s.text}>{t('teamCard.introItem3.text')}</Text>
      </Bullet>
      <Bullet>
        <Text style={s.text}>{t('teamCard.introItem4.text')}</Text>
      </Bullet>
      <Bullet>
        <Text style={s.text}>{t('teamCard.introItem5.text')}</Text>
        <Text style={s.subText}>{t('teamCard.introItem5.subText1')}</Text>
        <Text style={s.subText}>{t('teamCard.introItem5.subText2')}</Text>
      </Bullet>
      <Bullet>
        <Text style={s.text}>{t('teamCard.introItem6.text')}</Text>
        <Text style={s.subText}>
          {t('teamCard.introItem6.subText')}
          <Link text="teamCard.introItem6.linkText" url={urls.inquiry} />
        </Text>
      </Bullet>
    </ScrollView>
  );
};

/**
 * The paddings follow the spread of column, so they win over any it may hold. Both text styles
 * share a line height of 22, which keeps the lines evenly spaced despite the smaller type of the
 * notes.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { ...column, paddingHorizontal: 16, paddingVertical: 8 },
  text: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
  subText: { fontSize: 13, lineHeight: 22, color: colors.secondaryText },
}));
