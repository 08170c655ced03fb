/*
 * Draws one application as a row: the team with its logo, the applicant and the day of applying,
 * and a chat button beside them when there is a room to open. It keeps no state of its own, and
 * the parent decides what a press does by passing or omitting the callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import { ApplyStatus, type MatchOfferApplicationRecord } from '@/store/matchOffers/offerModel';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';

interface ApplicationListItemProps {
  application: MatchOfferApplicationRecord;
  /**
   * Missing for viewers who have no detail page to open.
   */
  onPress?: () => void;
  /** Missing for those who may not chat with the opponent. */
  onPressChat?: (roomId: string) => void;
}

export function ApplicationListItem({ application, onPress, onPressChat }: ApplicationListItemProps) {
  const s = useStyles();
  // The chat button needs an approved status, a room id and onPressChat together. An approved
  // application without a room id therefore shows none, and the callback gets a non-empty id.
  const { team, user, createdAt, applyStatus, chatRoomId } = application;
  return (
    <View style={s.row}>
      <View style={s.team}>
        <ItemRow
          title={team.name}
          subtitle={`${user.name}・${formatDay(createdAt, '/')}`}
          avatar={<TeamLogo logo={team.logo} name={team.name} />}
          onPress={onPress}
        />
      </View>
      {applyStatus === ApplyStatus.APPROVED && chatRoomId && onPressChat && (
        <IconButton
          icon="chat-bubble-outline"
          size={20}
          name={t('matchmaking.matchOffer.chatBtn')}
          onPress={() => onPressChat(chatRoomId)}
        />
      )}
    </View>
  );
}

const useStyles = styles((colors) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.divider,
    backgroundColor: colors.content,
  },
  team: { flex: 1 },
}));
