/*
 * Checks the map links for each platform, with and without coordinates, and the link to the
 * parking search.
 */
import { mapLinks, parkingLink } from './placeLinks';

const at = (Float64: number) => ({ Valid: true, Float64 });
/**
 * The number is 0 here, which is also a real latitude and longitude, so only `Valid` tells that
 * the place has no coordinates.
 */
const nowhere = { Valid: false, Float64: 0 };
const park = { name: 'Park & Hall', address: 'Road 1', latitude: at(35.5), longitude: at(139) };
const typed = { ...park, latitude: nowhere, longitude: nowhere };

test.each([
  ['android', park, ['geo:0,0?q=35.5,139(Park%20%26%20Hall)']],
  ['ios', park, ['comgooglemaps://?q=35.5,139&label=Park%20%26%20Hall', 'maps://0,0?q=Park%20%26%20Hall@35.5,139']],
  ['android', typed, ['geo:0,0?q=Road%201']],
  ['web', { ...typed, address: '' }, ['https://www.google.com/maps/search/?api=1&query=Park%20%26%20Hall']],
])('%s shows a place by where it lies, else by its address or name', (os, place, links) => {
  expect(mapLinks(place, os)).toEqual(links);
});

// The fraction is padded with zeros as text: 35.5 becomes 35.5000000, and 139, which has none,
// gets seven zeros.
test('a parking lot is searched for with seven digits', () => {
  expect(parkingLink('https://parking.example', park)).toBe(
    'https://parking.example/view/park/map.jsp?wlat=35.5000000&wlon=139.0000000&name=Park%20%26%20Hall' +
      '&utm_source=referral&utm_medium=ex_app&utm_campaign=kolvane',
  );
});
