/*
 * Lays out small parts in sections, several to a line, with variants next to each other. Most are
 * static. The like button and the points are live: their handlers change local state, and the new
 * value flows back in through the props. The other presses show a snackbar that names what was
 * pressed.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LikeButton } from '@/components/buttons/LikeButton';
import { PointAddButton } from '@/components/buttons/PointAddButton';
import { InfoCard } from '@/components/cards/InfoCard';
import { NumberCounter } from '@/components/charts/NumberCounter';
import { StatusChip } from '@/components/feedback/StatusChip';
import { showSnackbar } from '@/components/feedback/snackbar';
import { SocialIcon } from '@/components/icons/SocialIcon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { Form, Section } from '@/components/layout/Form';
import { Time } from '@/components/text/Time';
import { useTheme } from '@/theme/theme';

/**
 * "as const" keeps the literal types; without it "row" would widen to string and no longer fit the
 * type of a style.
 */
const line = { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 12, paddingHorizontal: 16 } as const;
/**
 * Returns a handler and doesn't show anything yet, so press('edit') can be called while rendering.
 */
const press = (text: string) => () => showSnackbar(text);

/** Small components for cards and pages. */
export function SmallComponents() {
  const colors = useTheme();
  const [liked, setLiked] = useState(false);
  // The add button raises the target by 1000, from 12345 to 13345 at the first press, and
  // NumberCounter receives it as its new toValue.
  const [points, setPoints] = useState(12345);
  // The first Time is 7,200,000 ms, or two hours, before the current render, so it stays recent
  // whenever the page is opened. The second is fixed and carries its own offset: 10:00 at +09:00
  // is 01:00 UTC. The logos vary in whether they have an image, a size, and a name in Latin or
  // Japanese script or with an emoji in front.
  return (
    <Form>
      <Section>
        <InfoCard
          profile={{ primaryText: '田中 海斗', secondaryText: 'Goalkeeper', number: 7 }}
          title="Riverside Park"
          attributes={[
            { icon: 'place', text: '1-2-3 Riverside, Tokyo', onPress: press('place') },
            { icon: 'public', text: 'https://example.com/park' },
            { icon: 'event', text: '2026/04/01 - 2026/09/30' },
          ]}
          content="Park behind the gym. Questions: ann@example.com"
          onPressEdit={press('edit')}
          onPressDelete={press('delete')}
          deleteConfirmation="Are you sure you want to delete this location?"
        />
      </Section>
      <Section>
        <View style={line}>
          <LikeButton liked={liked} handleLike={() => setLiked(true)} handleUnlike={() => setLiked(false)} />
          <PointAddButton text="addEventPointAddBtnTxt" onPress={() => setPoints(points + 1000)} />
          <NumberCounter toValue={points} fontSize={32} color={colors.primaryText} />
        </View>
      </Section>
      <Section>
        <View style={line}>
          <StatusChip icon="Baseball" text="Baseball" color={colors.matchmaking.sportType} />
          <StatusChip icon="image" text="5" onPress={press('image')} />
          <StatusChip icon="lock" />
          <Time date={new Date(Date.now() - 7_200_000).toISOString()} />
          <Time date="2025-01-31T10:00:00+09:00" />
        </View>
      </Section>
      <Section>
        <View style={line}>
          <TeamLogo size={80} name="River Foxes" logo={{ Valid: true, String: 'crest-fox.png' }} />
          <TeamLogo size={80} name="River Foxes" />
          <TeamLogo name="大川クラブ" />
          <TeamLogo size={32} name="🦊 Foxes" />
        </View>
      </Section>
      <Section>
        <View style={line}>
          <SocialIcon name="facebook" />
          <SocialIcon name="twitter" />
          <SocialIcon name="instagram" />
          <SocialIcon name="web" />
        </View>
      </Section>
    </Form>
  );
}
