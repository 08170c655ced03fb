/*
 * Puts together the page of one match offer, from its pictures and header down to the counts and
 * the rules button. Whether the current team hosts the offer decides much of it: the host gets the
 * row with the number of teams wanted and counts that open separately, others get the maximum
 * among the counts and one button for the whole row. The page keeps no state of its own. What it
 * shows comes from the `offer` prop and the current team in the store, and taps lead to other
 * screens through the navigator.
 */
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { CardActionButton } from '@/components/buttons/CardActionButton';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import { Form } from '@/components/layout/Form';
import { openMenu } from '@/components/menus/menu';
import { LinkRow, ValueRow } from '@/components/rows/Row';
import { LinkedText } from '@/components/text/LinkedText';
import { t } from '@/i18n/t';
import { ApplicationListTabIndex, openApplications } from '@/navigation/openers/openMatchOffer';
import { openTeamProfile } from '@/navigation/openers/openTeamProfile';
import type { ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useStore } from '@/store/kit/hooks';
import {
  isHost,
  isSettedLocation,
  isUploadedFile,
  locationName,
  type MatchOfferRecord,
} from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';
import { MatchOfferTeamInfo } from '../shared/MatchOfferTeamInfo';
import { matchOfferMenuItems } from '../shared/matchOfferMenuItems';
import { OfferActionArea } from './OfferActionArea';
import { OfferCounts } from './OfferCounts';
import { OfferHeader } from './OfferHeader';
import { OfferPictures } from './OfferPictures';
import { openOfferLocation } from './openOfferLocation';

export function OfferPage({ offer, ...props }: { offer: MatchOfferRecord } & ScreenProps) {
  const s = useStyles();
  const { navigator, route } = props;
  // Selected from the store, so the page changes between the host's and the visitor's layout when
  // the current team changes while it is open.
  const isOurs = useStore(({ currentTeam }) => isHost(offer, currentTeam.id));
  const { id, team, fee, content, maxTeams, commentsCount } = offer;
  const menu = matchOfferMenuItems(props, offer, navigator.pop);
  // The menu button appears only if there is at least one item, so a tap on it can't open an empty
  // menu.
  useTopBar({ right: menu.length ? ['kebabMenu'] : [], onPressMenu: () => openMenu(menu) });
  // PDF attachments are left out because the strip can only draw images. A picture that is not
  // uploaded yet stays in, with no address, so it still counts: two images, one of them uploading,
  // and one PDF make a strip of two.
  const pictures = offer.attachFiles.filter(({ fileType }) => fileType !== 'application/pdf');

  // Shared by the comment count and the comment button, which lead to the same screen.
  const openComments = () => navigator.push('matchOfferComments', { matchOfferId: id });
  const openRules = () => {
    // The tap is logged without waiting for the result, so that the rules open at once.
    void addUserActivity(route.name, 'matchmaking/detail/FlatButton', 'GuidelineModal', ActionType.Tap);
    return navigator.showModal('matchOfferGuidelines');
  };
  const { UNAPPROVED, APPROVED } = ApplicationListTabIndex;
  // The list gets `isHost` along with the tab, because the offer's id alone doesn't tell it whose
  // side the user is on. The host reaches this tab from two counts, applied and unapproved;
  // visitors have no way to it from the counts.
  const openUnapproved = () => openApplications(props, id, { tab: UNAPPROVED, isHost: isOurs });
  const openApproved = () => openApplications(props, id, { tab: APPROVED, isHost: isOurs });
  // Both layouts share these two items. They carry no handler here: the host's layout adds one to
  // each, while the visitor's uses them bare, since its whole row is the button. `as const` keeps
  // the label a literal type, which `TextKey` requires.
  const applied = { label: 'matchmaking.matchOffer.appliedTeamsCount', count: offer.appliedTeamsCount } as const;
  const approved = { label: 'matchmaking.matchOffer.approvedTeamsCount', count: offer.approvedTeamsCount } as const;
  return (
    <Form>
      {pictures.length > 0 && (
        <OfferPictures urls={pictures.map((file) => (isUploadedFile(file) ? file.cdnUrl : ''))} />
      )}
      <OfferHeader offer={offer} />
      <OfferActionArea offer={offer} {...props} />
      <MatchOfferTeamInfo team={team} onPress={() => openTeamProfile(props, team.id)} />
      {isSettedLocation(offer) ? (
        <LinkRow
          icon="place"
          label={{ text: locationName(offer) }}
          onPress={() => openOfferLocation(props, offer.location!)}
        />
      ) : (
        <ValueRow icon="place" label={{ text: locationName(offer) }} />
      )}
      {fee ? <ValueRow icon="fee" label={{ text: fee }} /> : null}
      {isOurs && (
        <ValueRow
          icon="MaterialCommunityIcons:account-supervisor-circle"
          label={{ text: t('matchmaking.matchOffer.teamsWantedCount', { count: maxTeams }) }}
        />
      )}
      <View style={s.block}>
        <ReactionCounts items={[{ of: 'comments', count: commentsCount, onPress: openComments }]} />
        <View style={s.commentBar}>
          <CardActionButton icon="comment" text="comment" onPress={openComments} />
        </View>
      </View>
      {isOurs ? (
        <OfferCounts
          items={[
            { ...applied, onPress: openUnapproved },
            {
              label: 'matchmaking.matchOffer.unapprovedTeamsCount',
              count: offer.unapprovedTeamsCount,
              onPress: openUnapproved,
            },
            { ...approved, onPress: openApproved },
          ]}
        />
      ) : (
        <OfferCounts
          items={[{ label: 'matchmaking.matchOffer.maxTeams', count: maxTeams }, applied, approved]}
          onPress={openApproved}
        />
      )}
      {content ? <LinkedText style={s.content}>{content}</LinkedText> : null}
      <Button type="flat" text="matchmaking.rule" onPress={openRules} />
    </Form>
  );
}

const useStyles = styles((colors) => ({
  block: { borderTopWidth: 1, borderTopColor: colors.divider, backgroundColor: colors.content },
  commentBar: { paddingHorizontal: 16, borderTopWidth: 1, borderTopColor: colors.divider },
  content: { padding: 16, backgroundColor: colors.content },
}));
