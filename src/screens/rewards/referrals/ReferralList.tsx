/*
 * Shows the referrals held in the store in three groups, fetching them on first focus and again
 * through onRefresh. Each render filters them anew, so whatever a fetch puts in the store is
 * regrouped at once.
 */
import type { Referral } from '@/api/records';
import { Icon } from '@/components/icons/Icon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';

/** The members that a referred team needs. Whether it has reached the goal is for the server to say. */
const GOAL = 5;
/**
 * The groups appear in this order, and each name is also the translation key of its title.
 */
const SECTIONS = ['incentivized', 'achieved', 'not_achieved'] as const;
/**
 * incentivizedAt is tested first and wins whatever achievedAt holds, so a referral falls into
 * exactly one group.
 */
const sectionOf = ({ incentivizedAt, achievedAt }: Referral) =>
  incentivizedAt ? 'incentivized' : achievedAt ? 'achieved' : 'not_achieved';

/** The teams that the current team has referred. */
export const ReferralList: Screen = ({ actions }) => {
  const referrals = useStore((s) => s.referrals);
  useOnFirstFocus(actions.fetchReferrals);
  const groups = SECTIONS.map((section) => {
    const rows = referrals.data.filter((referral) => sectionOf(referral) === section);
    // With two referrals, both not achieved, the other groups still show a count of 0.
    return { title: `${t(section)} (${rows.length})`, rows, showsEmpty: referrals.data.length > 0 };
  });
  return (
    <List
      of={referrals}
      groups={groups}
      row={(referral) => <ReferralRow {...referral} />}
      empty={{ title: 'referralListEmpty' }}
      onRefresh={actions.fetchReferrals}
    />
  );
};

/**
 * Membership can pass the goal before achievedAt is set: 3 members give 2 left, 7 give max(0, -2)
 * = 0.
 */
function ReferralRow({ name, logo, membersCount, achievedAt, incentivizedAt }: Referral) {
  const { mainColor, hintText } = useTheme();
  return (
    <ItemRow
      title={name}
      avatar={<TeamLogo logo={logo} name={name} />}
      detail={achievedAt ? undefined : t('leftMember', { count: Math.max(0, GOAL - membersCount) })}
    >
      {achievedAt ? <Icon name="check" color={incentivizedAt ? mainColor : hintText} /> : null}
    </ItemRow>
  );
}
