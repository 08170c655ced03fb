/*
 * Shows a scoring method's point as a sheet and credits it to a player from the lineup, to a team
 * member outside it, or to nobody yet. A choice closes the sheet and then changes two forms in the
 * store: the score form gains the points, and the entry form gets the player. Then the opener's
 * handler is called. Closing the sheet without a choice changes neither form.
 */
import { useEffect } from 'react';
import { Pressable, Text, View } from 'react-native';
import type { ScoreMethod, TeamMemberRecord } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { Section } from '@/components/layout/Form';
import { PersonRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import type { MemberChoice } from '@/screens/shared/scoreEntries/entryKind';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { countOf } from '../entries/generalEntry';

interface SelectMemberModalParams {
  scoreMethod: Pick<ScoreMethod, 'name' | 'point'>;
  /** Runs after a choice. Saving the point is up to the opener. */
  handleClose: () => unknown;
}

/**
 * A sheet that credits a point of the open game to a player, who joins the lineup if need be. It adds the point to the
 * score form and writes the player into the entry form.
 */
export const SelectMemberModal: Screen<SelectMemberModalParams> = ({ actions, getState, navigator, route }) => {
  const s = useStyles();
  // With void the effect returns undefined. React would otherwise take the action's result for a
  // cleanup function.
  useEffect(() => void actions.fetchTeamMembersIfNeeded(), [actions]);
  const { hintText } = useTheme();
  const score = useStore((state) => state.score.data);
  const players = useStore(({ teamMembers }) => teamMembers.data.player) ?? [];
  const lineupIds = (score?.lineups ?? []).map(({ teamMemberId }) => teamMemberId);
  // Lineup entries have ids of their own, so members are matched by teamMemberId. This keeps a
  // player from being offered in both lists.
  const others = players.filter(({ id }) => !lineupIds.includes(id));
  const title = generalSportsScoreTitle(route.scoreMethod.name);

  /** `member`: who isn't in the lineup yet. */
  function credit(player?: MemberChoice, member?: TeamMemberRecord) {
    // Only a member outside the lineup is added to it. The update isn't awaited, so the points are
    // credited without waiting for it, and even if it fails.
    if (score && member) void actions.updateLineups(score, [{ ...member, selected: true }]);
    // Reads the form at the time of the choice, not the render, so a change made while the sheet
    // was open counts. Points add up: 12 in the form and a method worth 3 give 15.
    actions.change('scoreForm.data.us', countOf(getState().scoreForm.data.us) + route.scoreMethod.point);
    // Spreading the existing data keeps the form's other fields. Without a player the field
    // becomes undefined, which also removes one chosen before.
    actions.setScoreEntryFormData({ ...getState().scoreEntry.formData, player });
    // Comes last, so the opener finds both forms already changed.
    route.handleClose();
  }

  // The choices hand credit to close as a callback and don't call it themselves. A member from the
  // lower list is passed twice: as a choice, with its id repeated as teamMemberId, and as the
  // record to add to the lineup. An entry from the upper grid is in the lineup already, so it is
  // passed once.
  return (
    <BottomModal name={title} onClosed={navigator.dismissOverlay}>
      {(close) => (
        <>
          <Text role="heading" style={s.title}>
            {title}
          </Text>
          <View style={s.grid}>
            {score?.lineupsByTypes?.player?.map((entry) => (
              <Pressable key={entry.id} role="button" style={s.cell} onPress={() => close(() => credit(entry))}>
                <Avatar icon="person" picture={avatarURL(entry.userProfileImage)} />
                <Text numberOfLines={1} style={s.name}>
                  {entry.userName}
                </Text>
              </Pressable>
            ))}
          </View>
          <Button type="secondary" text="assignLaterButtonText" onPress={() => close(() => credit())} />
          <Section title="selectLineups">
            {others.map((member) => (
              <PersonRow
                key={member.id}
                person={member}
                onPress={() => close(() => credit({ ...member, teamMemberId: member.id }, member))}
              />
            ))}
            {!others.length && (
              <View style={s.empty}>
                <Icon name="KolvaneLogo" size={50} color={hintText} />
                <Text style={s.name}>{t('emptyPlayersTitle')}</Text>
              </View>
            )}
          </Section>
        </>
      )}
    </BottomModal>
  );
};

const useStyles = styles((colors) => ({
  title: { padding: 16, fontSize: 18, lineHeight: 25, fontWeight: '700', color: colors.primaryText },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingBottom: 8 },
  cell: { width: '33.3%', alignItems: 'center', gap: 4, padding: 8 },
  name: { fontSize: 14, lineHeight: 20, color: colors.primaryText },
  empty: { alignItems: 'center', gap: 8, padding: 24 },
}));
