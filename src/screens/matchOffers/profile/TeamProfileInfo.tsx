/*
 * Turns a team's record into labelled rows, a description and a line of icons that open web pages.
 * The rows and the icons are first built as plain lists in which a missing value stays falsy, and
 * such entries are dropped before they are shown.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import type { GetTeamProfileQuery } from '@/api/graphql/operations';
import { SocialIcon } from '@/components/icons/SocialIcon';
import { Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { LinkedText } from '@/components/text/LinkedText';
import { appConfig } from '@/config/appConfig';
import { type TextKey, t } from '@/i18n/t';
import { openPage } from '@/platform/openPage';
import { isTeamLevelSelected } from '@/sports/team';
import { formatDay } from '@/utils/dates';
import { ageGroupText } from '../shared/ageGroups';

/**
 * The query may answer with no team. That case is taken out of the type here, so the screen has to
 * deal with it before it renders anything that takes this type.
 */
export type PublicTeamProfile = NonNullable<GetTeamProfileQuery['getTeamProfile']>;

/** What a team says about itself, with its pages on the web. */
export function TeamProfileInfo({ team }: { team: PublicTeamProfile }) {
  // A falsy value leaves its row out, such as the level when none is selected. The member count is
  // made a string for this reason: 0 becomes "0", which is truthy and keeps its row.
  const rows: [label: TextKey, value: string | number | false | null][] = [
    ['sport', team.sportName],
    ['city', team.city],
    ['teamLevel', isTeamLevelSelected(team) && team.levelName],
    ['ageGroup', ageGroupText(team.ageGroup)],
    ['gender', genderText(team.gender)],
    ['profileMembersCount', String(team.profileMembersCount)],
    ['foundedAt', team.foundedAt && formatDay(team.foundedAt, '/')],
    ['teamProfile.registeredAt', formatDay(team.createdAt, '/')],
  ];
  return (
    <>
      <Section menu>
        {rows.map(([label, value]) => value && <ValueRow key={label} label={label} value={String(value)} />)}
      </Section>
      {!!team.description && <LinkedText style={styles.description}>{team.description}</LinkedText>}
      <View style={styles.pages}>
        {socialPagesOf(team).map(([icon, name, url]) => (
          <Pressable key={icon} role="link" aria-label={name} hitSlop={4} onPress={() => openPage(url)}>
            <SocialIcon name={icon} />
          </Pressable>
        ))}
      </View>
    </>
  );
}

/**
 * Literal types, so that the text key built from one of them can be checked by the compiler.
 */
const genders = ['male', 'female', 'coed'] as const;
/**
 * An unknown gender gives an empty text, which drops the row instead of looking up a key that may
 * not exist.
 */
function genderText(gender: string) {
  const known = genders.find((one) => one === gender);
  return known ? t(`teamProfile.${known}`) : '';
}

/**
 * The order here is the order of the icons. Usernames are encoded so that their characters can't
 * change the address: "a/b" is added as "a%2Fb". Only a public team gets the web entry, which is
 * built from its id.
 */
function socialPagesOf({ id, teamType, ...team }: PublicTeamProfile) {
  const { twitterURL, instagramURL, facebookURL, shareURL } = appConfig;
  return [
    team.twitterUsername && (['twitter', 'Twitter', twitterURL + encodeURIComponent(team.twitterUsername)] as const),
    team.instagramUsername &&
      (['instagram', 'Instagram', instagramURL + encodeURIComponent(team.instagramUsername)] as const),
    team.facebookUsername &&
      (['facebook', 'Facebook', facebookURL + encodeURIComponent(team.facebookUsername)] as const),
    teamType === 'public' && (['web', t('website'), shareURL + id] as const),
  ].filter((page) => !!page);
}

/**
 * No theme colors are needed here, so a fixed style sheet will do.
 */
const styles = StyleSheet.create({
  description: { margin: 16, fontSize: 16, lineHeight: 23 },
  pages: { flexDirection: 'row', justifyContent: 'center', gap: 16, padding: 16 },
});
