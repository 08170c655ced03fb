import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { BulletList } from '@/components/text/SpecView';
import { type TextKey, t } from '@/i18n/t';
import { animateNext } from '@/platform/animateNext';
import { styles, useTheme } from '@/theme/theme';

interface PublishSheetBodyProps {
  title: TextKey;
  /** The explanation behind the help button. */
  about?: readonly string[];
  children: ReactNode;
}

/** "Who can see this event?", with the answer below. */
export function PublishSheetBody({ title, about, children }: PublishSheetBodyProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  const [isExplained, setExplained] = useState(false);
  const explain = () => {
    animateNext();
    setExplained(!isExplained);
  };
  return (
    <>
      <View style={s.head}>
        <Text role="heading" style={s.title}>
          {t(title)}
        </Text>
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

const useStyles = styles((colors) => ({
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingLeft: 16, paddingRight: 4 },
  title: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.primaryText },
  about: { paddingHorizontal: 16, paddingBottom: 8 },
}));
