import type { TeamRecord } from '@/api/records';
import { settled, signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;

test('a new season shows that it was made, empties its form and is in the list', async () => {
  const store = await signedIn();
  const { actions, getState, watch } = store;
  // The list is loaded before the season is made, so the later checks show that a write brings a
  // loaded list up to date.
  await actions.fetchSeasons();
  const made: string[] = [];
  // Catches the moment when `created` turns true. The name is still in `data` then, as the form is
  // emptied afterwards.
  watch((before, after) => {
    if (!before.season.created && after.season.created) made.push(after.season.data.name);
  });
  actions.clearSeason();
  const year = new Date().getFullYear();
  expect(getState().season.data.startsAt).toMatch(`${year}-01-01T00:00:00`);
  expect(getState().season.data.endsAt).toMatch(`${year}-12-31T23:59:59`);
  actions.change('season.data.name', 'Winter league');
  await actions.createSeason();
  await settled(store);
  expect(made).toEqual(['Winter league']);
  expect(getState().season).toMatchObject({ created: true, data: { name: '' } });
  const winter = getState().seasons.data.find(({ name }) => name === 'Winter league')!;

  // An update needs the form to hold this season's id, and the creation has left the form empty,
  // so the season is fetched and put into the form first.
  await actions.fetchSeason(winter.id);
  actions.setSeasonFormData(winter.id);
  actions.change('season.data.name', 'Indoor league');
  // The refused update must leave the typed name in the form, so that the second updateSeason can
  // send it without another change.
  standIn.refuseNext(/PUT .*seasons/, 503);
  await actions.updateSeason(winter.id);
  expect(getState().season).toMatchObject({ updated: false, data: { name: 'Indoor league' } });
  await actions.updateSeason(winter.id);
  expect(getState().seasons.data.map(({ name }) => name)).toContain('Indoor league');
  await actions.deleteSeason(winter.id);
  await settled(store);
  expect(getState().seasons.data.map(({ id }) => id)).not.toContain(winter.id);
  // The first deletion has cleared the slice, so the second one must fail with a 404 before it
  // sends anything: the number of calls stays the same.
  const asked = standIn.calls.length;
  await actions.deleteSeason(winter.id);
  expect([standIn.calls.length, getState().season.error]).toEqual([asked, expect.objectContaining({ code: 404 })]);
});

test('a season that is still being saved when its user goes to a team elsewhere keeps its days at home', async () => {
  const { actions, getState } = await signedIn();
  const { currentTeam } = getState();
  actions.clearSeason();
  actions.change('season.data.name', 'Winter league');
  await actions.createSeason();
  // The form is empty after the creation, so the id is taken from the server's own store.
  const { id } = standIn.store.find('seasons', { name: 'Winter league' })!;
  await actions.fetchSeason(id);
  actions.setSeasonFormData(id);
  actions.change('season.data.name', 'Indoor league');
  const saving = actions.updateSeason(id);
  // Switches the team while the update is still under way. The days must be worked out from the
  // state in which saving began: midnight in Tokyo would be 15:00 UTC on the day before.
  actions.setCurrentTeam({ ...(currentTeam as TeamRecord), id: 999, timeZone: 'Asia/Tokyo' });
  await saving;
  const year = new Date().getFullYear();
  // Read from the server's store, since the state now belongs to another team.
  expect(standIn.store.get('seasons', id)).toMatchObject({
    name: 'Indoor league',
    startsAt: `${year}-01-01T08:00:00.000Z`, // midnight in Los Angeles
    endsAt: `${year + 1}-01-01T07:59:59.000Z`,
  });
});

test('a form that was opened anew isn’t emptied by the reply to the former', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  await actions.fetchTournaments();
  actions.clearTournament();
  actions.change('tournament.data.name', 'First cup');
  // The delay leaves time to clear the form and type a second name before the first reply arrives.
  standIn.slowNext(/POST .*tournaments/, 30);
  const late = actions.createTournament();
  actions.clearTournament();
  actions.change('tournament.data.name', 'Second cup');
  await late;
  await settled(store);
  // The late reply may add the first cup to the list, but must neither empty the form nor put its
  // own name there.
  expect(getState().tournament.data.name).toBe('Second cup');
  expect(getState().tournaments.data.map(({ name }) => name)).toContain('First cup');
});

test('one whose reply was lost is made once, though it is saved again', async () => {
  const { actions } = await signedIn();
  await actions.fetchOpponents();
  actions.clearOpponent();
  actions.change('opponent.data.name', 'Lost Reply FC');
  // The first attempt reaches the server but its reply doesn't come back, so the user sees a
  // failure although the opponent is stored.
  standIn.failNext(/POST .*opponents/, 'replyLost', /GET .*opponents/);
  expect(await actions.createOpponent()).toMatchObject({ ok: false });
  // The second attempt has to find the stored opponent instead of posting it again, which the
  // count of one below proves.
  expect(await actions.createOpponent()).toMatchObject({ ok: true });
  expect(standIn.store.where('opponents', { name: 'Lost Reply FC' })).toHaveLength(1);
});

test('the pickers mark what the open form holds', async () => {
  const { actions, getState } = await signedIn();
  const marked = (key: 'locations' | 'opponents' | 'tournaments') =>
    getState()[key].data.flatMap((row) => (row.selected ? [row.name] : []));
  await actions.fetchLocations();
  const [first, second] = getState().locations.data;
  // The two forms hold different locations, so the mark shows which form the list goes by.
  actions.change('event.formData.location', first);
  actions.change('matchOffer.formData.location', second);
  await actions.fetchLocations();
  expect(marked('locations')).toEqual([first!.name]);
  // From here the match offer's form is the active one, and the next load has to mark its location
  // instead.
  actions.change('activeForm', 1);
  await actions.searchLocations('');
  expect(marked('locations')).toEqual([second!.name]);
  // Toggling the row that is already selected leaves none selected.
  actions.selectLocationAllowUnselected(second!.id);
  expect(marked('locations')).toEqual([]);

  await actions.fetchOpponents();
  // This pick is made in the list and not in the event's form, so its mark has to come through the
  // search by way of selectedOpponents.
  actions.selectOpponent(getState().opponents.data[1]!.id);
  const [opponent] = marked('opponents');
  await actions.searchOpponents('');
  expect(marked('opponents')).toEqual([opponent]);
});

test('a place that is found by its name fills the form; one without an id leaves it to the user', async () => {
  const { actions, getState } = await signedIn();
  const form = () => getState().location.data;
  actions.clearLocation();
  actions.change('location.data.name', 'Park');
  await actions.fetchRecommendedPlaces();
  const [place] = getState().location.recommendedPlaces;
  actions.selectPlace(place!);
  await actions.fetchPlaceDetails(place!.placeId);
  expect(form()).toMatchObject({
    name: place!.name,
    placeId: { Valid: true, String: place!.placeId },
    latitude: { Valid: true, Float64: expect.any(Number) },
  });
  // The form still has the id and the latitude of the place before. A place without an id has to
  // make both invalid, or the hall would keep the position of the park.
  actions.selectPlace({ name: 'Hall', address: 'Here 1', placeId: '' });
  expect(form()).toMatchObject({
    name: 'Hall',
    address: 'Here 1',
    placeId: { Valid: false },
    latitude: { Valid: false },
  });
});

describe('players of the other side', () => {
  test('stay picked while the list is searched, each once', async () => {
    const { actions, getState } = await signedIn();
    await actions.fetchOpponentMembers();
    const [first, second] = getState().opponentMembers.data;
    actions.selectOpponentMembers(0);
    actions.selectOpponentMembers(1);
    // The first player is picked already, so adding them again must leave two picks and not three.
    actions.selectOpponentPlayerAfterCreated(first!);
    await actions.searchOpponentMembers(second!.name);
    const picked = () => getState().opponentMembers.players.map(({ id }) => id);
    // The search brings a fresh row, which has its tick from the picks. The first player is no
    // longer shown but still picked.
    expect(getState().opponentMembers.data).toMatchObject([{ id: second!.id, selected: true }]);
    expect(picked()).toEqual([first!.id, second!.id]);
    actions.unselectOpponentMembers(second!.id);
    expect(picked()).toEqual([first!.id]);
  });

  test('are all there on a dead line when the list is opened again after a search', async () => {
    const { actions, getState } = await signedIn();
    await actions.fetchOpponentMembers();
    const { data } = getState().opponentMembers;
    await actions.fetchOpponentMembers(data[0]!.opponentId); // a link has opened an opponent over the list
    // The query is in the state before the search begins, as if typed into a bound field. The
    // search must still count as loading.
    actions.change('opponentMembers.query', data[0]!.name);
    const search = actions.searchOpponentMembers(data[0]!.name);
    expect(getState().opponentMembers.loading).toBe(true);
    await search;
    expect(getState().opponentMembers.data).toHaveLength(1);
    // Without a connection the full list has to come from what was loaded earlier, and neither the
    // single search result nor one opponent's members may pass for it.
    const reconnect = standIn.cutLine();
    await actions.fetchOpponentMembers();
    expect(getState().opponentMembers).toMatchObject({ loaded: true, data, query: '' });
    // A search that fails must not stand in the way either: the next fetch shows all rows again
    // and empties the query.
    await actions.searchOpponentMembers('Co');
    expect(getState().opponentMembers.error).toBeDefined();
    await actions.fetchOpponentMembers();
    expect(getState().opponentMembers).toMatchObject({ loaded: true, data, query: '' });
    reconnect();
  });

  test('are not marked as picked when a pick that came after the rows is removed', async () => {
    const { actions, getState } = await signedIn();
    await actions.fetchOpponentMembers();
    const [first] = getState().opponentMembers.data;
    // The rows are loaded first and the pick is set afterwards, so SET_PLAYERS has to tick the row
    // before UNSELECT can take the tick away.
    actions.setSelectedOpponentPlayers([first!]);
    actions.unselectOpponentMembers(first!.id);
    expect(getState().opponentMembers.data[0]!.selected).toBe(false);
  });

  test('are written down for their team, and in baseball for no other', async () => {
    const store = await signedIn();
    const { actions, getState } = store;
    // Both lists are loaded beforehand: one supplies the opponent's id, the other has to show the
    // new player without being fetched again here.
    await Promise.all([actions.fetchOpponents(), actions.fetchOpponentMembers()]);
    const { id } = getState().opponents.data[0]!;
    actions.clearOpponentMember();
    actions.change('opponentMember.data.name', 'Zed Quill');
    // No opponent is chosen yet, which baseball doesn't allow, so this ends in a 404. The typed
    // name stays, and the second attempt adds nothing but the opponent.
    await actions.createOpponentMember();
    expect(getState().opponentMember.error).toMatchObject({ code: 404 });
    actions.change('opponentMember.data.opponentId', id);
    await actions.createOpponentMember();
    await settled(store);
    expect(getState().opponentMembers.data.find(({ name }) => name === 'Zed Quill')).toMatchObject({ opponentId: id });
    expect(getState().opponentMember.data.name).toBe('');
  });
});
