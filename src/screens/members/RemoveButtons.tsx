/*
 * Offers the two ways out of a team, "has left" and "remove", and passes the choice to
 * `removeMember`. Which buttons appear comes from `editorRowsOf`, and both wait for the equipment
 * list. A member with an e-mail address leads to `PopModal` first, whose answer becomes the last
 * argument of `removeMember`; one without goes there directly.
 */
import { useEffect, useState } from 'react';
import { Button } from '@/components/buttons/Button';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { t } from '@/i18n/t';
import { FormerMember } from '@/img/scenes/members';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { Member } from '@/store/teams/teamMember';
import { PopModal } from './PopModal';
import { type RemovalKind, removeMember } from './removeMember';
import { editorRowsOf } from './rights';

/**
 * The keys are the values of `RemovalKind`, so the pressed kind picks its texts directly. The
 * description is the same for both and isn't listed here.
 */
const promptTexts = {
  left: {
    title: 'followerSuggest.leftMemberPopTitle',
    follow: 'followerSuggest.leftMemberPrimaryBtn',
    skip: 'followerSuggest.leftMemberFlatBtn',
  },
  removed: {
    title: 'followerSuggest.deleteMemberPopTitle',
    follow: 'followerSuggest.deleteMemberPrimaryBtn',
    skip: 'followerSuggest.deleteMemberFlatBtn',
  },
} as const;

/** The editor's "has left" and "remove". A member with an e-mail address can be kept as a follower. */
export function RemoveButtons({ member, ...screen }: ScreenContext & { member: Member }) {
  const { hasLeaving, hasRemoval } = useStore(editorRowsOf);
  // An owner of equipment can't be removed, so that list has to be there first.
  const { fetchEquipments } = screen.actions;
  // `void` makes the effect return undefined, since React would take a returned value for a
  // cleanup function.
  useEffect(() => void fetchEquipments(), [fetchEquipments]);
  const { loaded, loading, error } = useStore(({ equipments }) => equipments);
  // Also true after a first load that failed, so the buttons stay disabled until the notice's
  // retry succeeds.
  const isDisabled = loading || !loaded;
  // The first value just gives the closed prompt some texts; `start` sets the real kind before the
  // prompt opens.
  const [kind, setKind] = useState<RemovalKind>('removed');
  const [isPromptOpen, setPromptOpen] = useState(false);
  const start = (pressed: RemovalKind) => {
    // Without an address there is no follower to keep, so the question is skipped and the answer
    // is false.
    if (!member.userEmail) return void removeMember(screen, member, pressed, false);
    setKind(pressed);
    setPromptOpen(true);
  };
  // Closing the prompt doesn't reset `kind`, so the texts don't change while the box goes away.
  const texts = promptTexts[kind];
  return (
    <>
      {!!error && <LoadFailedNotice error={error} onRetry={fetchEquipments} />}
      {hasLeaving && (
        <Button type="flat" text="memberHasLeftYourTeam" disabled={isDisabled} onPress={() => start('left')} />
      )}
      {hasRemoval && (
        <Button
          type="flat"
          danger
          text="removeMemberFromYourTeam"
          disabled={isDisabled}
          onPress={() => start('removed')}
        />
      )}
      <PopModal
        isVisible={isPromptOpen}
        image={<FormerMember />}
        title={t(texts.title)}
        description={t('followerSuggest.deleteMemberPopDescription')}
        primaryBtnText={texts.follow}
        flatBtnText={texts.skip}
        onClickPrimaryBtn={() => removeMember(screen, member, kind, true)}
        onClickFlatBtn={() => removeMember(screen, member, kind, false)}
        onClosed={() => setPromptOpen(false)}
      />
    </>
  );
}
