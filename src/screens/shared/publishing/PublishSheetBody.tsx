/*
 * Lays out the common content of the publishing sheets: a head with an optional picture, title and
 * record name, then the caller's children. If an explanation is given, a help button in the head
 * toggles it between the two. Whether it is open is kept here, so the callers only supply the
 * texts.
 */
import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { FastImage } from '@/components/media/FastImage';
import { BulletList } from '@/components/text/SpecView';
import { type TextKey, t } from '@/i18n/t';
import { animateNext } from '@/platform/animateNext';
import { styles, useTheme } from '@/theme/theme';

export interface PublishSheetBodyProps {
  /**
   * A text key, translated here; `record` is shown as it comes.
   */
  title: TextKey;
  /** The event's title, or the photo's. The sheet may be gone on with over another page. */
  record?: string;
  /** Shows a photo or video, which often has no title. */
  picture?: string;
  /** The explanation behind the help button. */
  about?: readonly string[];
  children: ReactNode;
}

/** "Who can see this event?", with the answer below. */
export function PublishSheetBody({ title, record, picture, about, children }: PublishSheetBodyProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  // Starts closed each time the sheet's content is mounted.
  const [isExplained, setExplained] = useState(false);
  const explain = () => {
    // Must come before the state change, since it prepares the animation for the layout that
    // follows.
    animateNext();
    setExplained(!isExplained);
  };
  // Without `about` there is neither a button nor an explanation. A missing or empty `record`
  // leaves no gap below the title, and a long one is cut after two lines.
  return (
    <>
      <View style={s.head}>
        {picture && <FastImage uri={picture} style={s.picture} />}
        <View style={s.titles}>
          <Text role="heading" style={s.title}>
            {t(title)}
          </Text>
          {record ? (
            <Text numberOfLines={2} style={s.record}>
              {record}
            </Text>
          ) : null}
        </View>
        {about && <IconButton icon="help-outline" name={t('label.help')} color={hintText} onPress={explain} />}
      </View>
      {about && isExplained && (
        <View style={s.about}>
          <BulletList items={about} />
        </View>
      )}
      {children}
    </>
  );
}

/**
 * The smaller right padding puts the help button nearer the edge than the text on the left.
 */
const useStyles = styles((colors) => ({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingVertical: 4,
    paddingLeft: 16,
    paddingRight: 4,
  },
  picture: { width: 40, height: 40, marginRight: 12, borderRadius: 4 },
  titles: { flex: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.primaryText },
  record: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  about: { paddingHorizontal: 16, paddingBottom: 8 },
}));
