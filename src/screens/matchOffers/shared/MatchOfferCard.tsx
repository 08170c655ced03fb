/*
 * Shows one offer as two separate press areas: the upper part opens the offer, and the row below
 * opens the team that made it. They are siblings rather than nested, so a press on the team
 * doesn't open the offer as well.
 */
import { Pressable, View } from 'react-native';
import { openMatchOffer } from '@/navigation/openers/openMatchOffer';
import { openTeamProfile } from '@/navigation/openers/openTeamProfile';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { MatchOfferSummary } from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';
import { MatchOfferFacts } from './MatchOfferFacts';
import { MatchOfferTeamInfo } from './MatchOfferTeamInfo';
import { SportChip } from './SportChip';

/** An offer in a list, with the team that made it. */
export function MatchOfferCard({ offer, ...context }: { offer: MatchOfferSummary } & ScreenContext) {
  const s = useStyles();
  const { team } = offer;
  // Matched by id against the current team, so the mark follows when the user switches teams.
  const isYourTeam = useStore(({ currentTeam }) => currentTeam.id === team.id);
  return (
    <View style={s.card}>
      <Pressable
        role="button"
        style={({ pressed }) => [s.offer, pressed && s.pressed]}
        onPress={() => openMatchOffer(context, offer.id)}
      >
        <SportChip {...team} />
        <MatchOfferFacts offer={offer} />
      </Pressable>
      <MatchOfferTeamInfo team={team} isYourTeam={isYourTeam} onPress={() => openTeamProfile(context, team.id)} />
    </View>
  );
}

/**
 * The pressed colour tints the upper part alone. The negative outline offset draws the focus
 * outline inside its edges.
 */
const useStyles = styles((colors) => ({
  card: { marginBottom: 8, backgroundColor: colors.content },
  offer: { gap: 8, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 12, outlineOffset: -3 },
  pressed: { backgroundColor: colors.selectedRow },
}));
