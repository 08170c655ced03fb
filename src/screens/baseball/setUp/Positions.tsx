/*
 * Places a lineup's players on the field, one after the other. A carousel shows the player whose
 * turn it is, and a tap on a position of the field gives it to that player and moves the carousel
 * on. The changed rows go to the store through onChange and come back as props, so the page of the
 * carousel is the one thing that is kept here. Nothing is sent to the server from here.
 */
import { useState } from 'react';
import { AccessibilityInfo, Text, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { Empty } from '@/components/feedback/Empty';
import { Avatar } from '@/components/icons/Avatar';
import { Form } from '@/components/layout/Form';
import { Pager } from '@/components/media/Pager';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { DESIGNATED_HITTER, PITCHER, positionLabel } from '@/sports/baseball';
import { clearPositions, isInLineup, type LineupRow, type LineupRules, placeRow } from '@/store/baseball/lineupRows';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { BattingOrder } from '../BattingOrder';
import { BaseballField } from '../field/BaseballField';
import { fieldPlaces } from '../field/fieldPlaces';
import { ResetButton } from '../field/ResetButton';
import { nameWithNumber } from '../lineups/BaseballLineupRow';
import type { OwnLineup } from '../useLineup';
import { PositionMarker } from './PositionMarker';
import { useHintMotion } from './useHintMotion';

interface PositionsProps extends Pick<ScreenContext, 'actions'> {
  lineup: OwnLineup;
  /** The button of the empty view. Without a lineup there is nobody to place. */
  emptyButton?: { text: TextKey; onPress: () => unknown };
}

const emptyTexts = {
  us: { title: 'emptyBaseballLineupsTitle', content: 'urgeToSetBaseballLineupsContent' },
  opponent: { title: 'emptyBaseballOpponentLineupsTitle', content: 'urgeToSetBaseballOpponentLineupsContent' },
} as const;

/** Gives a lineup's players their field positions. The caller saves the lineup. */
export function Positions({ lineup, emptyButton, actions }: PositionsProps) {
  const { side, rows, rules, placeholder } = lineup;
  if (placeholder) return placeholder;
  // PlacePlayers relies on at least one row, because it takes its page modulo the number of rows.
  if (!rows.length) return <Empty {...emptyTexts[side]} button={emptyButton?.text} onPress={emptyButton?.onPress} />;
  return (
    <PlacePlayers
      key={rows.map(({ key }) => key).join()} // another lineup starts anew
      rows={rows}
      rules={rules}
      onChange={(changed) => actions.setBaseballLineups(side, changed)}
    />
  );
}

/** How often the carousel holds the lineup, so that it can be swiped on after the last player. */
const CAROUSEL_ROUNDS = 21;

interface PlacePlayersProps {
  rows: LineupRow[];
  rules: LineupRules;
  /**
   * Gets the whole changed lineup, not just the row that was placed, since one tap can change two
   * players.
   */
  onChange: (rows: LineupRow[]) => void;
}

/**
 * The selected player follows from the page, and the holders of the positions follow from the
 * rows, so neither can get out of step with what is shown.
 */
function PlacePlayers({ rows, rules, onChange }: PlacePlayersProps) {
  const s = useStyles();
  const hintMotion = useHintMotion();
  // A single player gets one round, and then the arrows lead nowhere.
  const rounds = rows.length > 1 ? CAROUSEL_ROUNDS : 1;
  // A pitcher who doesn't bat may have a position already. The first tap is meant for somebody who needs one.
  const firstWithoutPosition = Math.max(
    rows.findIndex((row) => !row.position && isInLineup(row)),
    0,
  );
  // Starts in the middle round, so there are players to both sides. With nine players of whom the
  // third is the first without a position, that is 10 * 9 + 2 = 92. If nobody needs one, findIndex
  // gives -1 and the maximum makes it the first player.
  const [page, setPage] = useState(Math.floor(rounds / 2) * rows.length + firstWithoutPosition);
  // Maps a page of the repeated carousel to its row: with nine players, page 92 is index 2.
  const rowAt = (index: number) => rows[index % rows.length]!;
  const selected = rowAt(page);
  // Used by the arrows and after a tap on the field, where a screen reader would otherwise not
  // learn that the player has changed. A swipe sets the page directly. Pages outside the rounds
  // are ignored: with nine players they end at 188.
  const showPage = (next: number) => {
    if (next < 0 || next >= rounds * rows.length) return;
    setPage(next);
    AccessibilityInfo.announceForAccessibility(nameWithNumber(rowAt(next)));
  };

  // With a designated hitter, the pitcher doesn't bat, and so can't change places with a batter.
  const hasFixedPitcher =
    rules.useDH &&
    !rules.isSoftball &&
    rows.length > 9 &&
    rows.some((row) => row.position === PITCHER && !row.battingOrder);
  // Gives the position to the selected player, or takes it away, by placing the row at 0, if that
  // player holds it already. The carousel moves on after a position was given but stays after one
  // was given up, so the same player can be placed again.
  function onPressPosition(position: number) {
    const isHeldBySelected = selected.position === position;
    if (position === DESIGNATED_HITTER && selected.isFP && !isHeldBySelected) return; // who doesn't bat has to field
    // Applies both to a tap on the pitcher's position and to a tap made while the pitcher is
    // shown, since either would move the pitcher.
    const isFixed = hasFixedPitcher && [position, selected.position].includes(PITCHER);
    if (!isFixed) onChange(placeRow(rows, selected.key, isHeldBySelected ? 0 : position));
    // With a fixed pitcher, a tap on another position just shows the next player, and one on the
    // pitcher's position does nothing.
    if (isFixed ? position !== PITCHER : !isHeldBySelected) showPage(page + 1);
  }

  return (
    <Form isFlush>
      <View style={s.carousel}>
        <IconButton icon="chevron-left" name={t('label.previousPlayer')} onPress={() => showPage(page - 1)} />
        <View style={s.cards}>
          <Pager count={rounds * rows.length} index={page} onIndex={setPage}>
            {(index) => <PlayerCard player={rowAt(index)} index={index % rows.length} isSoftball={rules.isSoftball} />}
          </Pager>
        </View>
        <IconButton icon="chevron-right" name={t('label.nextPlayer')} onPress={() => showPage(page + 1)} />
      </View>
      <BaseballField>
        {fieldPlaces
          .filter(({ position }) => position !== DESIGNATED_HITTER || rules.useDH)
          .map((place) => {
            // The same row object as selected if the shown player holds the position, which is why
            // identity is enough for isSelected. For a free position it is undefined and so never
            // equals selected.
            const holder = rows.find((row) => row.position === place.position);
            return (
              <PositionMarker
                key={place.position}
                {...place}
                isSoftball={rules.isSoftball}
                player={holder}
                isSelected={holder === selected}
                hintMotion={hintMotion}
                onPress={() => onPressPosition(place.position)}
              />
            );
          })}
        <ResetButton onPress={() => onChange(clearPositions(rows))} />
      </BaseballField>
    </Form>
  );
}

/**
 * The index is the place in the lineup, not the page of the carousel. The card is one element to a
 * screen reader, so its texts are read together.
 */
function PlayerCard({ player, index, isSoftball }: { player: LineupRow; index: number; isSoftball: boolean }) {
  const s = useStyles();
  const { playerProfileImage, position } = player;
  return (
    <View accessible style={s.card}>
      <BattingOrder player={player} index={index} />
      <Avatar size={44} picture={thumbnail(playerProfileImage)} />
      <Text numberOfLines={2} maxFontSizeMultiplier={maxTextScale.fixed} style={s.name}>
        {nameWithNumber(player)}
      </Text>
      <Text maxFontSizeMultiplier={maxTextScale.column} style={s.position}>
        {positionLabel(position, isSoftball)}
      </Text>
    </View>
  );
}

/**
 * The carousel's height is fixed at 60 and a name can take two lines of 23, so the card's texts
 * limit how far they scale.
 */
const useStyles = styles((colors) => ({
  carousel: { flexDirection: 'row', alignItems: 'center', height: 60, backgroundColor: colors.content },
  cards: { flex: 1, alignSelf: 'stretch' },
  card: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flexShrink: 1, fontSize: 17, lineHeight: 23, color: colors.primaryText },
  position: { fontSize: 17, lineHeight: 23, color: colors.secondaryText },
}));
