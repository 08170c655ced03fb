/*
 * Shows the button components side by side in their variants, such as busy, disabled, dangerous
 * and card-like, so that they can be compared and tried in the running app. Most presses end in
 * the same snackbar. The busy button, the like button and the segments react through local state,
 * and nothing here writes to the store itself. The action button sits outside the form, beside it
 * in the full-height view, so it isn't part of the form's content.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { LikeButton } from '@/components/buttons/LikeButton';
import { PointAddButton } from '@/components/buttons/PointAddButton';
import { StatusChip } from '@/components/feedback/StatusChip';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Form } from '@/components/layout/Form';
import { MoreMenu } from '@/components/menus/MoreMenu';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import { Link } from '@/components/text/Link';
import { t } from '@/i18n/t';

/**
 * One handler for the samples whose press has no effect of its own; the message just shows that
 * the press arrived.
 */
const press = () => showSnackbar('label.more');
/**
 * `as const` keeps values such as 'row' as literal types. As plain strings they would not fit the
 * style type.
 */
const line = { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, padding: 16 } as const;

export function Buttons() {
  const [busy, setBusy] = useState(false);
  const [liked, setLiked] = useState(false);
  // One flag serves both segments: the second is selected whenever the first is not, so there
  // can't be two selected or none.
  const [first, setFirst] = useState(true);
  // Keeps the button busy for 2000 ms and then frees it, long enough to see the change to the busy
  // look and back.
  const save = () => {
    setBusy(true);
    setTimeout(() => setBusy(false), 2000);
  };
  return (
    <View style={{ flex: 1 }}>
      <Form>
        <View style={{ gap: 12, paddingTop: 24 }}>
          <Button text="createTeam" busy={busy} onPress={save} />
          <Button text="searchTeams" type="secondary" onPress={press} />
          <Button text="edit" type="normal" icon="edit" onPress={press} />
          <Button text="inquiry" type="flat" onPress={press} />
          <Button text="delete" type="secondary" danger onPress={press} />
          <Button text="createTeam" disabled onPress={press} />
          <Button text="game" type="normal" isCard description="attachFileGuideText" onPress={press} />
        </View>
        <View style={{ padding: 16 }}>
          <SegmentControl
            items={[
              { title: 'upcoming', selected: first, onPress: () => setFirst(true) },
              { title: 'past', selected: !first, onPress: () => setFirst(false) },
            ]}
          />
        </View>
        <View style={line}>
          <IconButton icon="share" name={t('share')} onPress={press} />
          <IconButton icon="delete" name={t('delete')} disabled onPress={press} />
          <MoreMenu
            items={[
              { label: 'edit', icon: 'edit', action: press },
              { label: 'delete', icon: 'delete', danger: true, action: press },
            ]}
          />
          <LikeButton liked={liked} handleLike={() => setLiked(true)} handleUnlike={() => setLiked(false)} />
          <PointAddButton text="label.add" onPress={press} />
          <StatusChip text="followers" icon="follower" />
          <Link text={{ text: 'https://www.kolvane.example' }} url="https://www.kolvane.example" />
        </View>
      </Form>
      <ActionButton
        items={[
          { title: 'edit', letter: 'E', color: 1, run: press },
          { title: 'share', letter: 'S', color: 2, run: press },
          { title: 'players', letter: 'P', color: 3, run: press },
        ]}
      />
    </View>
  );
}
