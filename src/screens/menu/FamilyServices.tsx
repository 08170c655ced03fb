/*
 * Shows a logo with an explanation and below it a row for each entry of a fixed list. Pressing a
 * row opens its address outside the screen through `Linking`; if that fails, the rejection is
 * swallowed and the user stays here without a message.
 */
import { Linking, Text, View } from 'react-native';
import { Icon, type IconName } from '@/components/icons/Icon';
import { Form, Section } from '@/components/layout/Form';
import { ItemRow } from '@/components/rows/ItemRow';
import { appConfig } from '@/config/appConfig';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';

/**
 * Holds text keys and not translated texts, so the language is applied on each render. `name` is
 * also the React key of the row and must be unique. The addresses come from the app's
 * configuration, which is read once when this module loads.
 */
const services: readonly { name: TextKey; text: TextKey; icon: IconName; url: string }[] = [
  { name: 'fenwix', text: 'familyService.fenwix', icon: 'follower', url: appConfig.FenwixLPURL },
  {
    name: 'membersshop',
    text: 'familyService.membersShop',
    icon: 'MaterialCommunityIcons:storefront',
    url: appConfig.shopURL,
  },
  { name: 'teamOrder', text: 'familyService.teamOrder', icon: 'team-order', url: appConfig.teamOrderURL },
];

/** Links to the publisher's other services. */
export function FamilyServices() {
  const s = useStyles();
  const colors = useTheme();
  return (
    <Form>
      <View style={s.head}>
        <Icon name="KolvaneLogo" size={80} color={colors.familyServicesLogo} />
        <Text style={s.text}>{t('familyService.explain')}</Text>
      </View>
      <Section title="familyService.subtitle">
        {services.map(({ name, text, icon, url }) => (
          <ItemRow
            key={name}
            title={t(name)}
            subtitle={t(text)}
            icon={icon}
            onPress={() => void Linking.openURL(url).catch(() => {})}
          >
            <Icon name="open-in-new" color={colors.hintText} />
          </ItemRow>
        ))}
      </Section>
    </Form>
  );
}

const useStyles = styles((colors) => ({
  head: { alignItems: 'center', gap: 16, paddingTop: 32, paddingHorizontal: 32 },
  text: { fontSize: 15, lineHeight: 22, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
}));
