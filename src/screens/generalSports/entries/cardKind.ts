/*
 * Describes cards to the shared entry screens: how they are listed, turned into a form, sent back
 * and displayed. The first card type's bulk flag runs through all of it: in bulk a card entry
 * carries a count, otherwise a time and a count of 1.
 */
import type { GeneralCard } from '@/api/records';
import { t, translateDynamic } from '@/i18n/t';
import type { EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { cardColors, successAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { parseTime } from '@/utils/dates';
import {
  countOf,
  type GeneralForm,
  opponentRow,
  playerBody,
  playerRow,
  profileOf,
  rowFields,
  timeRow,
  toGeneralForm,
  whenAttribute,
} from './generalEntry';

interface CardForm extends GeneralForm {
  cardType?: number;
  count: string;
}

/** The first card type decides for all of them. */
export const areCardsInBulk = ({ scoreSetting }: Game) => !!scoreSetting.cardTypes?.[0]?.bulkEdit;

/** Empty if the score setting no longer has the card's type. */
export const colorOf = ({ scoreSetting }: Game, card: GeneralCard) =>
  scoreSetting.cardTypes?.find(({ id }) => id === card.cardType)?.color ?? '';

/** The cards of all colours. */
export function cardKind(game: Game): EntryKind<GeneralCard, CardForm> {
  const { cardTypes = [] } = game.scoreSetting;
  const isBulk = areCardsInBulk(game);
  // Pairs the id that the form stores with the translated colour that the user sees.
  const choices = cardTypes.map(({ id, color }) => [id, translateDynamic(color)] as const);
  return {
    ...rowFields({ type: 'cardTypes', name: 'card' }),
    resource: 'cards',
    entries: (score) => score.cardViews,
    // A new card starts with the first card type, or with none if the setting lists no types.
    newForm: (period, opponent) => ({ period, opponent, description: '', count: '1', cardType: cardTypes[0]?.id }),
    toForm: (card) => ({ ...toGeneralForm(card), cardType: card.cardType, count: String(card.count.Int64) }),
    // In bulk, "3" is sent as 3 and an empty count as 1, but a typed "0" stays 0, since only an
    // empty string is falsy. Outside bulk the form's count is ignored.
    toBody: (form) => ({
      ...playerBody(form),
      period: form.period,
      time: parseTime(form.minutes, form.seconds),
      count: isBulk && form.count ? countOf(form.count) : 1, // an empty input shows a 1
      cardType: form.cardType,
      description: form.description,
    }),
    rows: (form) => [
      opponentRow,
      playerRow(form),
      periodRow(game),
      !isBulk && timeRow,
      { type: 'choice', field: 'cardType', label: 'cardType', choices },
      isBulk && { type: 'count', field: 'count', label: 'count', placeholder: '1' },
    ],
    // A card whose type is gone from the setting has an empty colour, so its colour label is left
    // out instead of being looked up and translated.
    card(card) {
      const color = colorOf(game, card);
      return {
        profile: profileOf(card),
        attributes: [
          whenAttribute(game, card, isBulk),
          ...(color ? [{ icon: 'label', color: cardColors[color], text: translateDynamic(color) } as const] : []),
          ...(isBulk ? [successAttribute(`${t('count')}: ${card.count.Int64}`)] : []),
        ],
      };
    },
  };
}
