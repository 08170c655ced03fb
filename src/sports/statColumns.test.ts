/*
 * Checks that the stats of goal and net sports have translations, both under their own names and
 * as table columns.
 */
import { translateDynamic } from '@/i18n/t';
import { getScoreSetting } from '../../standin/scores/settings';
import { toStatColumns } from '../../standin/stats/playerStats';
import { englishNameById, getSportFamily } from '../../standin/teams/sports';

test('each stat of the sports with player stats has its texts', () => {
  const sportIds = [...englishNameById.keys()].filter((id) => ['goal', 'net'].includes(getSportFamily(id)));
  const stats = sportIds.flatMap((id) => getScoreSetting(id).statsCriteria);
  const columns = sportIds.flatMap((id) => Object.values(toStatColumns(id, {}, true)).flat());
  const keys = [
    ...stats.map(({ name }) => name),
    ...columns.flatMap(({ name }) => [`generalGameStats.${name}.short`, `generalGameStats.${name}.desc`]),
  ];
  // Comparing the untranslated keys with an empty list makes a failure name them, each once even
  // if several sports share it.
  expect([...new Set(keys)].filter((key) => !translateDynamic(key))).toEqual([]);
});
