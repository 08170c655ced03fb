/*
 * Lays out display components with fixed sample values, so that their look can be checked in the
 * current theme. The one value that moves is the time, set to 3,600,000 ms, or one hour, before
 * each render. The cards' actions share a handler that just shows a snackbar.
 */
import { Text, View } from 'react-native';
import { Card } from '@/components/Card';
import { CircleChart } from '@/components/CircleChart';
import { Divider } from '@/components/Divider';
import { Form } from '@/components/Form';
import { ProgressBar } from '@/components/ProgressBar';
import { snackbar } from '@/components/snackbar';
import { Time } from '@/components/Time';
import { useTheme } from '@/theme/theme';

const press = () => snackbar('label.add');

/** Components that only display something. */
export function Show() {
  const colors = useTheme();
  // The chart's items of 8, 2 and 3 add up to the 13 written in its middle. That text is typed in,
  // not summed, so change them together.
  const { winColor, drawerColor, loseColor } = colors.statsCircleChart;
  return (
    <Form>
      <ProgressBar denominator={6} molecule={2} />
      <Card title="score" action={{ text: 'edit', icon: 'edit', run: press }}>
        <View style={{ alignItems: 'center', padding: 16, gap: 16 }}>
          <CircleChart
            items={[
              { num: 8, color: winColor },
              { num: 2, color: drawerColor },
              { num: 3, color: loseColor },
            ]}
          >
            <Text style={{ fontSize: 20, color: colors.primaryText }}>13</Text>
          </CircleChart>
          <Divider />
          <Time date={new Date(Date.now() - 3_600_000).toISOString()} />
        </View>
      </Card>
      <Card
        title={{ text: 'River Foxes' }}
        subtitle={{ text: '2026-04-01' }}
        action={{ text: 'label.add', run: press }}
      />
    </Form>
  );
}
