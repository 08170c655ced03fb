// The referral program: teams that bring in other teams.
import type { Referral, ReferralProgram } from '../../src/api/records/index.ts';
import { found, refuse } from '../kit/refusal.ts';
import type { Router } from '../kit/router.ts';
import { nullText } from '../kit/wire.ts';
import { members } from '../teams/people.ts';
import { inviterOf } from '../teams/team.ts';
import type { Language } from '../texts.ts';

const T = 'teams/:teamId';
/** So many members make an invited team count. */
const GOAL = 10;

const program: Record<Language, Pick<ReferralProgram, 'promotionalText' | 'descriptionText' | 'shareText'>> = {
  en: {
    promotionalText: 'Invite another team and both get a set of balls',
    descriptionText: `The invited team enters your code when it signs up.\nIt counts once it has ${GOAL} members.\nOne set of balls for each team.`,
    shareText: 'TeamName plans its games with this app. Enter our code ReferralCode when you create your team.',
  },
  ja: {
    promotionalText: 'チームを招待すると、両チームにボールをプレゼント',
    descriptionText: `招待されたチームは、チーム作成時に招待コードを入力してください。\nメンバーが${GOAL}人になると達成です。\nボールは1チームにつき1セットです。`,
    shareText:
      'TeamNameはこのアプリで予定を管理しています。チーム作成時に招待コード「ReferralCode」を入力してください。',
  },
  es: {
    promotionalText: 'Invita a otro equipo y los dos recibís un juego de balones',
    descriptionText: `El equipo invitado escribe tu código al registrarse.\nCuenta cuando tiene ${GOAL} miembros.\nUn juego de balones por equipo.`,
    shareText: 'TeamName organiza sus partidos con esta app. Escribe nuestro código ReferralCode al crear tu equipo.',
  },
};

export function referralPaths({ route }: Router) {
  route('GET', 'referralProgram', ({ language }): ReferralProgram => {
    const year = new Date().getFullYear();
    const span = { startsAt: `${year}-01-01T00:00:00Z`, endsAt: `${year}-12-31T23:59:59Z` };
    return { isActive: true, ...program[language], ...span };
  });
  route('GET', `${T}/referrals`, ({ store, teamId }): Referral[] => {
    const { referralCode } = found(store.get('teams', teamId));
    return store.where('teams', { inviterCode: referralCode }).map(({ id, name, logo, createdAt }) => {
      const count = members({ store, teamId: id }).length;
      return {
        id,
        name,
        logo: nullText(logo),
        membersCount: count,
        ...(count >= GOAL && { achievedAt: createdAt }),
      };
    });
  });
  route(
    'POST',
    `${T}/referral/:code`,
    (call) => {
      const inviter = inviterOf(call, call.params.code);
      const team = found(call.store.get('teams', call.teamId));
      if (inviter.id === team.id || inviter.inviterCode === team.referralCode)
        refuse(400, 'Invalid inviter (same invitee)');
      call.store.change('teams', team, { inviterCode: inviter.referralCode });
    },
    'administrator',
  );
  route('GET', `${T}/coupons`, () => []);
}
