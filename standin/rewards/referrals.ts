// The referral program, which rewards a team for inviting another.
import type { Referral, ReferralProgram } from '../../src/api/records/index.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import { nullString } from '../kit/nullable.ts';
import type { Router } from '../kit/router.ts';
import { getMembers } from '../teams/memberQueries.ts';
import { requireInviter } from '../teams/team.ts';
import type { Language } from '../texts.ts';

const TEAM_PATH = 'teams/:teamId';
/** A referral counts once the invited team has this many members. */
const REQUIRED_MEMBERS = 5;

/**
 * The words TeamName and ReferralCode go out as they stand in `shareText`; nothing here fills them
 * in, so each language has to spell them the same way. The `Record` type makes the compiler ask
 * for texts when a language is added.
 */
const programTexts: Record<Language, Pick<ReferralProgram, 'promotionalText' | 'descriptionText' | 'shareText'>> = {
  en: {
    promotionalText: 'Invite another team and both get a set of balls',
    descriptionText: `The invited team enters your code when it signs up.\nIt counts once it has ${REQUIRED_MEMBERS} members.\nOne set of balls for each team.`,
    shareText: 'TeamName plans its games with this app. Enter our code ReferralCode when you create your team.',
  },
  ja: {
    promotionalText: 'チームを招待すると、両チームにボールをプレゼント',
    descriptionText: `招待されたチームは、チーム作成時に招待コードを入力してください。\nメンバーが${REQUIRED_MEMBERS}人になると達成です。\nボールは1チームにつき1セットです。`,
    shareText:
      'TeamNameはこのアプリで予定を管理しています。チーム作成時に招待コード「ReferralCode」を入力してください。',
  },
  es: {
    promotionalText: 'Invita a otro equipo y los dos equipos reciben un juego de balones',
    descriptionText: `El equipo invitado escribe tu código al registrarse.\nCuenta cuando tiene ${REQUIRED_MEMBERS} miembros.\nUn juego de balones por equipo.`,
    shareText: 'TeamName organiza sus partidos con esta app. Escribe nuestro código ReferralCode al crear tu equipo.',
  },
};

export function referralRoutes({ route }: Router) {
  route('GET', 'referralProgram', ({ language }): ReferralProgram => {
    // The period is rebuilt from the current year at each request, from the first second of
    // January to the last of December, so it needs no yearly change.
    const year = new Date().getFullYear();
    const period = { startsAt: `${year}-01-01T00:00:00Z`, endsAt: `${year}-12-31T23:59:59Z` };
    return { isActive: true, ...programTexts[language], ...period };
  });
  // Referrals have no table of their own: they are the teams whose `inviterCode` equals this
  // team's `referralCode`, as saved by the POST route below.
  route('GET', `${TEAM_PATH}/referrals`, ({ store, teamId }): Referral[] => {
    const { referralCode } = orNotFound(store.get('teams', teamId));
    const referrals = store.where('teams', { inviterCode: referralCode }).map(({ id, name, logo, createdAt }) => {
      // The invited team's id takes the place of the caller's, so its own members are counted.
      // With 5 the row gets `achievedAt`, which is the time the team was created; with 4 the
      // spread of `false` adds no field at all.
      const count = getMembers({ store, teamId: id }).length;
      return {
        id,
        name,
        logo: nullString(logo),
        membersCount: count,
        ...(count >= REQUIRED_MEMBERS && { achievedAt: createdAt }),
      };
    });
    // Only the first referral that counts has been rewarded; later ones wait to be confirmed.
    const rewarded = referrals.find(({ achievedAt }) => achievedAt);
    // Compares the objects themselves, so exactly one row can match. With no referral achieved,
    // `rewarded` is undefined and the rows go out unchanged.
    return referrals.map((row) => (row === rewarded ? { ...row, incentivizedAt: row.achievedAt } : row));
  });
  route(
    'POST',
    `${TEAM_PATH}/referral/:code`,
    (call) => {
      const inviter = requireInviter(call, call.params.code);
      const team = orNotFound(call.store.get('teams', call.teamId));
      // Refuses a team's own code and also a direct exchange: if A invited B, then B's
      // `inviterCode` is A's `referralCode`, and A can't enter B's code in return.
      if (inviter.id === team.id || inviter.inviterCode === team.referralCode)
        refuse(400, 'Invalid inviter (same invitee)');
      // This one field is the whole record of the referral, and entering another code replaces it.
      call.store.update('teams', team, { inviterCode: inviter.referralCode });
    },
    'administrator',
  );
  // Answers with an empty list for each team; the sample coupons are given out by the `coupons`
  // resolver in gifts.ts.
  route('GET', `${TEAM_PATH}/coupons`, () => []);
}
