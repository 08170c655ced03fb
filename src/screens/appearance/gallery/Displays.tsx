/*
 * Shows the components that present data: progress, a statistics table, a chart and cards. The
 * figures are fixed, except for a time that is set to one hour before the moment of rendering.
 * Rows and card actions share one handler that just shows a snackbar.
 */
import { Text, View } from 'react-native';
import { Card } from '@/components/cards/Card';
import { CircleChart } from '@/components/charts/CircleChart';
import { ProgressBar } from '@/components/feedback/ProgressBar';
import { showSnackbar } from '@/components/feedback/snackbar';
import { CustomDivider } from '@/components/layout/CustomDivider';
import { Form } from '@/components/layout/Form';
import { DataTable } from '@/components/lists/DataTable';
import { Time } from '@/components/text/Time';
import { translateDynamic } from '@/i18n/t';
import { useTheme } from '@/theme/theme';

const press = () => showSnackbar('label.add');

/** Components that only display something. */
export function Displays() {
  const colors = useTheme();
  // These colour the chart's three parts, 8, 2 and 3. The 13 in its middle is their sum but is
  // written out by hand, so it has to be changed along with them.
  const { winColor, drawerColor, loseColor } = colors.statsCircleChart;
  return (
    <Form>
      <ProgressBar denominator={6} molecule={2} />
      <DataTable
        nameTitle="playerName"
        columns={['AB', 'H', 'AVG', 'RBI', '2B', 'HR', 'OPS'].map((stat) => ({
          title: translateDynamic(`baseballBattingStats${stat}`),
        }))}
        rows={[
          {
            id: 1,
            prefix: '1',
            name: 'Ann Baker',
            suffix: 'SS-P',
            // Splitting at the spaces gives seven strings, in the order of the seven columns: 3
            // for AB, 1 for H, .333 for AVG and so on. A value left out would shift the later ones
            // into the wrong columns.
            getValues: () => '3 1 .333 2 1 0 1.167'.split(' '),
            onPress: press,
          },
          {
            id: 2,
            prefix: '',
            name: '佐藤 由紀',
            suffix: 'C',
            // This row tries the other case: no prefix, a name in Japanese script and averages of
            // zero.
            getValues: () => '1 0 .000 0 0 0 .000'.split(' '),
            onPress: press,
          },
        ]}
        footnote="editedLabel"
      />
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
          <CustomDivider />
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
