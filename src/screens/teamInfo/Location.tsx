/*
 * Shows one location as a map and a card, with a parking offer for places in Japan. The route
 * gives the id, and a record too when the location can't be fetched by it. `TeamEntryPage` brings
 * that entry into the location slice, and the page draws from the slice rather than from the
 * route. Editing opens a modal, while deleting starts the request and leaves the page.
 */
import { Text, View } from 'react-native';
import type { LocationRecord } from '@/api/records';
import { InfoCard } from '@/components/cards/InfoCard';
import { Icon } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { Row } from '@/components/rows/Row';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { openMap } from '@/platform/openMap';
import { openPage } from '@/platform/openPage';
import { PlaceMap } from '@/platform/PlaceMap';
import { useStore } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { formatCoordinates, parkingLink } from '@/utils/placeLinks';
import { TeamEntryPage } from './TeamEntryPage';

interface LocationParams {
  entryId: number;
  /** Another team's location, which the server doesn't give by its id. */
  record?: LocationRecord;
}

/** A location's page, with its map. Only the current team's own locations can be edited. */
export const Location: Screen<LocationParams> = ({ actions, navigator, route }) => {
  const s = useStyles();
  // The slice may still hold another location while the right one loads. `TeamEntryPage` then
  // holds the children back, but their elements are built in this render all the same, so the code
  // below has to cope with such a record.
  const place = useStore(({ location }) => location.record);
  const isOwn = useStore(({ currentTeam }) => place.teamId === currentTeam.id);
  const { entryId: id, record } = route;
  // The coordinates may be absent, so the map reads them only after `formatCoordinates` has
  // returned something for this place. An address or website of nothing but spaces gets no row.
  const { name, address, website, description, country, latitude, longitude } = place;

  const remove = () => {
    // The page closes without waiting for the reply, so it can't show how the deletion ended.
    void actions.deleteLocation(id);
    void navigator.pop();
  };
  const findParking = () => {
    // Logged without waiting, so that a slow log doesn't hold up the parking page.
    void addUserActivity(route.name, 'settings/location/ParkingCard', `Location-${id}`, ActionType.Tap);
    return openPage(parkingLink(appConfig.parkingSite, place));
  };
  // With a `record`, loading means handing it to `selectLocation`. Without one `load` is
  // undefined, and the default of `TeamEntryPage` fetches the location by its id.
  return (
    <TeamEntryPage kind="Location" id={id} actions={actions} load={record && (() => actions.selectLocation(record))}>
      <ScrollView style={s.page}>
        {formatCoordinates(place) && (
          <PlaceMap
            latitude={latitude!.Float64}
            longitude={longitude!.Float64}
            name={name}
            address={address}
            onPress={() => openMap(place)}
          />
        )}
        <InfoCard
          title={name}
          attributes={[
            ...(address?.trim() ? [{ icon: 'place', text: address, onPress: () => openMap(place) } as const] : []),
            ...(website?.trim() ? [{ icon: 'public', text: website } as const] : []),
          ]}
          content={description}
          {...(isOwn && {
            // Both handlers depend on `isOwn`, so another team's location can't be deleted from
            // here either.
            onPressEdit: () => navigator.showModal('editLocation', { entryId: id }),
            onPressDelete: remove,
          })}
          deleteConfirmation={t('deleteLocationConfirmation')}
        />
        {country === 'Japan' && <ParkingCard name={name} onPress={findParking} />}
      </ScrollView>
    </TeamEntryPage>
  );
};

/**
 * The location's name is put into the card's text. The result of `onPress` is dropped, so the row
 * isn't handed the promise of the opened page.
 */
function ParkingCard({ name, onPress }: { name: string; onPress: () => unknown }) {
  const s = useStyles();
  const { mainColor } = useTheme();
  return (
    <View style={s.parking}>
      <Row onPress={() => void onPress()}>
        <View style={s.texts}>
          <Text style={s.title}>{t('lookingForParkingTitle')}</Text>
          <Text style={s.text}>{t('lookingForParkingContent', { location: name })}</Text>
          <Text style={s.link}>{t('lookingForParkingButton')}</Text>
        </View>
        <Icon name="local-parking" size={56} color={mainColor} />
      </Row>
    </View>
  );
}

/**
 * In `parking` the shared `column` is spread first, so the margin and overflow given here win over
 * any that it sets.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  parking: { ...column, marginTop: 16, overflow: 'hidden' },
  texts: { flex: 1, gap: 4, paddingVertical: 10 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  text: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  link: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.mainText },
}));
