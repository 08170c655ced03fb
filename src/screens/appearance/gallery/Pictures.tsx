/*
 * Renders the exports of the scene modules side by side in a wrapping row, each 320 wide, module
 * by module.
 */
import { View } from 'react-native';
import { ScrollView } from '@/components/layout/ScrollView';
import * as album from '@/img/scenes/album';
import * as events from '@/img/scenes/events';
import * as matchOffers from '@/img/scenes/matchOffers';
import * as rewards from '@/img/scenes/rewards';
import * as scores from '@/img/scenes/scores';
import * as teamCard from '@/img/scenes/teamCard';
import * as walkthrough from '@/img/scenes/walkthrough';
import { useTheme } from '@/theme/theme';

/**
 * Namespace imports, so each export is drawn as a component without props. An export of another
 * kind would break the page. Names need to be unique within a module, not across them, as each
 * module yields its own array.
 */
const sets = [walkthrough, events, scores, album, teamCard, rewards, matchOffers];

/** The illustrations of the guides. */
export function Pictures() {
  const { content } = useTheme();
  return (
    <ScrollView style={{ backgroundColor: content }} contentContainerStyle={{ flexDirection: 'row', flexWrap: 'wrap' }}>
      {sets.map((set) =>
        Object.entries(set).map(([name, Picture]) => (
          <View key={name} style={{ width: 320 }}>
            <Picture />
          </View>
        )),
      )}
    </ScrollView>
  );
}
