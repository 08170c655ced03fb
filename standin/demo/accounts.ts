import { ramblers } from './ramblers.ts';
import { scorer, smallTeams } from './smallTeams.ts';

/** The accounts that the sign-in form of a development build offers. */
export const demoAccounts = [
  { email: 'ann@example.com', password: 'demo', name: 'Ann Baker', role: 'administrator', team: 'Alder Park Comets' },
  { email: 'bob@example.com', password: 'demo', name: 'Bob Cole', role: 'member', team: 'Alder Park Comets' },
  { email: 'tom@example.com', password: 'demo', name: 'Tom Archer', role: 'administrator', team: 'Eastbank Rovers' },
  { email: 'mia@example.com', password: 'demo', name: 'Mia Holt', role: 'administrator', team: 'Willow Creek Foxes' },
  { email: 'yuki@example.com', password: 'demo', name: '佐藤 由紀', role: 'administrator', team: 'みなとシーガルズ' },
  { email: 'shin@example.com', password: 'demo', name: '黒田 慎', role: 'administrator', team: '川崎サンダース' },
  { email: 'kenta@example.com', password: 'demo', name: '鈴木 健太', role: 'member', team: 'みなとシーガルズ' },
  ...[...smallTeams, ramblers].map(({ people: [admin], team }) => ({
    email: admin!.email,
    password: 'demo',
    name: admin!.name,
    role: 'administrator',
    team: team.name,
  })),
  { email: scorer.email, password: 'demo', name: scorer.name, role: 'member', team: 'all the small teams' },
  { email: 'pat@example.com', password: 'demo', name: 'Pat Quinn', role: '', team: '' },
];
