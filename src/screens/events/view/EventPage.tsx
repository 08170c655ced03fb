import dayjs from 'dayjs';
import { type ComponentRef, useDeferredValue, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { ActionButton } from '@/components/ActionButton';
import { Banner } from '@/components/Banner';
import { Card } from '@/components/Card';
import { LinkedText } from '@/components/LinkedText';
import { CardMedia } from '@/components/media/CardMedia';
import { Documents } from '@/components/media/Documents';
import { picturesOf, usePictures } from '@/components/media/usePictures';
import { openMenu } from '@/components/menus/menu';
import { QuietButton } from '@/components/QuietButton';
import { Banner as AdBanner } from '@/screens/kit/ads/adViews';
import { CountTiles } from '@/screens/kit/CountTiles';
import type { Walker } from '@/screens/kit/screen';
import { spot } from '@/screens/kit/spots';
import { useTopBar } from '@/screens/kit/topBar';
import { useEventTour } from '@/screens/kit/tours';
import { useStore } from '@/store/kit/use';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { Answers } from './Answers';
import { AttendanceSummary } from './AttendanceSummary';
import { EventMedia } from './EventMedia';
import { Facts } from './Facts';
import { Headline } from './Headline';
import { Matchup } from './Matchup';
import { menuOf } from './menu';
import {
  openEquipment,
  openLocation,
  openOpponent,
  openRespondents,
  openScore,
  openSeason,
  openTournament,
  shareEvent,
  Tab,
} from './open';
import { PastResult } from './PastResult';
import { ScoreButton } from './ScoreButton';
import { Talk } from './Talk';
import { Weather } from './Weather';

const menuTap = { screen: '', component: 'events/Menu' };
const shareTap = { screen: 'event', component: 'components/events/event/NavBar/Button' };

/** The content of the loaded event's page. */
export function EventPage(walker: Walker) {
  const { getState, navigator } = walker;
  const s = useStyles();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<ComponentRef<typeof View>>(null);
  const event = useStore((state) => state.event.data);
  const canUpload = useStore(({ uploadAlbumFiles }) => uploadAlbumFiles.isUploadable);
  const { show, viewer } = usePictures();
  const isWhole = useDeferredValue(true, false); // the sections below the fold are drawn in a second pass
  const addMedia = () =>
    navigator.showModal({ name: 'mediaUploader.galleryTitle', component: 'MediaUploader' }, { eventId: event.id });

  useTopBar({
    onPressMenu: () =>
      openMenu(
        menuOf(walker, event, { tap: menuTap, index: getState().event.selectingIndex, onDeleted: navigator.pop }),
      ),
    onPressShare: () => shareEvent(walker, event, content, shareTap),
  });
  useEventTour(walker, {
    onPressAddMedia: () => canUpload && addMedia(),
    onPressNonRespondents: () => openRespondents(walker, Tab.noReply),
    scrollTo: ({ y }) =>
      content.current?.measureInWindow((_x, top) => page.current?.scrollTo({ y: y - top - 240, animated: false })),
  });

  const isGame = event.eventType === 'game';
  const isOpen = dayjs().isBefore(event.endsAt);
  const pictures = picturesOf(event);
  return (
    <View style={s.page}>
      <ScrollView ref={page} contentContainerStyle={s.content}>
        <View ref={content} collapsable={false} style={s.page}>
          {event.equipmentNotReady && (
            <Banner
              icon="warning"
              text="equipmentNotReadyAlert"
              onPress={() => openEquipment(walker, event, event.notReadyCount ? 1 : 2)}
            />
          )}
          {pictures.length > 0 && <CardMedia files={pictures} onPress={(i) => show(event, i)} />}
          <View style={s.part}>
            <Headline event={event} onPressWeather={() => page.current?.scrollToEnd()} {...walker} />
            {isGame && <Matchup event={event} onPressOpponent={() => openOpponent(walker, event)} />}
            {isOpen && <Answers eventId={event.id} {...walker} />}
            <ScoreButton event={event} {...walker} />
            <Facts
              event={event}
              open={{
                location: () => openLocation(walker, event),
                season: () => openSeason(walker, event),
                tournament: () => openTournament(walker, event),
              }}
            />
          </View>
          <View style={s.card}>
            <Talk
              event={event}
              further={
                isGame &&
                isOpen &&
                event.opponent && (
                  <QuietButton icon="assignment" text="score" onPress={() => openScore(walker, event)} />
                )
              }
              {...walker}
            />
          </View>
          <View style={[s.card, s.next]}>
            <AttendanceSummary event={event} {...walker} />
          </View>
          {isWhole && (
            <>
              {event.equipment && (
                <Card title="equipment">
                  <CountTiles
                    items={[
                      { of: 'readyEquipment', count: event.readyCount },
                      { of: 'notReadyEquipment', count: event.notReadyCount },
                      { of: 'unconfirmedEquipment', count: event.unconfirmedCount },
                    ]}
                    onPress={(tab) => openEquipment(walker, event, tab)}
                  />
                </Card>
              )}
              {event.content ? (
                <View style={[s.card, s.next, s.words]}>
                  <LinkedText>{event.content}</LinkedText>
                </View>
              ) : null}
              <Documents files={event.files} />
              <EventMedia {...walker} />
              <Weather event={event} />
              <PastResult event={event} {...walker} />
              <AdBanner place="eventDetailBanner" margin={{ top: layoutMetrics.marginSizeL }} />
            </>
          )}
        </View>
      </ScrollView>
      <ActionButton
        ref={spot('addMediaButton')}
        icon="add-a-photo"
        name="mediaUploader.galleryTitle"
        disabled={!canUpload}
        onPress={addMedia}
      />
      {viewer}
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { flexGrow: 1, paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  card: { backgroundColor: colors.content },
  part: { gap: 16, padding: 16, backgroundColor: colors.content },
  next: { marginTop: 16 },
  words: { padding: 16 },
}));
