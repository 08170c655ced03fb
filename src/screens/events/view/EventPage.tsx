/*
 * Lays out the page of the event held in the store: pictures, header, matchup, answers, details,
 * reactions and attendance first, the sections below the fold once the first pass has been
 * painted. The event comes from state.event.data, and the sections get it or parts of it as props,
 * next to the context with which they open other screens. Refs to the scroll view and some inner
 * views serve measuring: they let the weather tap and the tour scroll to a place, and tell when
 * the floating button covers something that must stay reachable.
 */
import { type ComponentRef, useRef } from 'react';
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { CardActionButton } from '@/components/buttons/CardActionButton';
import { Card } from '@/components/cards/Card';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { useLateContent } from '@/components/layout/lateContent';
import { ScrollView } from '@/components/layout/ScrollView';
import { useHasPainted } from '@/components/layout/screenOpening';
import { CardMedia } from '@/components/media/CardMedia';
import { DocumentList } from '@/components/media/DocumentList';
import { previewableFiles, useImageViewer } from '@/components/media/useImageViewer';
import { openMenu } from '@/components/menus/menu';
import { LinkedText } from '@/components/text/LinkedText';
import { t } from '@/i18n/t';
import { openOpponent } from '@/navigation/openers/openOpponent';
import { openScore } from '@/navigation/openers/openScore';
import type { ScreenContext } from '@/navigation/screen';
import { hasFailed } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { useReducedMotion } from '@/platform/animated';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { useEventTour } from '@/screens/shared/guides/tours';
import { CountTiles } from '@/screens/shared/respondents/CountTiles';
import { awaitsResult } from '@/store/events/awaitedResults';
import { useStore } from '@/store/kit/hooks';
import { column, layoutMetrics } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { isEventOver } from '@/utils/eventDates';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { Answers } from './Answers';
import { AttendanceSummary } from './AttendanceSummary';
import { EventDetails } from './EventDetails';
import { EventHeader } from './EventHeader';
import { EventReactionBar } from './EventReactionBar';
import {
  AttendanceTab,
  openEquipment,
  openLocation,
  openRespondents,
  openSeason,
  openTournament,
  shareEvent,
} from './eventActions';
import { eventMenuItems } from './eventMenuItems';
import { LateSections } from './LateSections';
import { Matchup } from './Matchup';
import { ScoreButton } from './ScoreButton';
import { useIsCovered } from './useIsCovered';

const menuTap = { screen: '', component: 'events/Menu' };
const shareTap = { screen: 'event', component: 'components/events/event/NavBar/Button' };

/** The content of the loaded event's page. */
export function EventPage(context: ScreenContext) {
  const { navigator } = context;
  const s = useStyles();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  // The origin for measuring: showWeather and the tour work out scroll offsets relative to this
  // view. It and the other measured views set collapsable={false}, because React Native may
  // otherwise flatten a plain View away and leave nothing native to measure.
  const content = useRef<ComponentRef<typeof View>>(null);
  const weather = useRef<ComponentRef<typeof View>>(null);
  const answers = useRef<ComponentRef<typeof View>>(null);
  const hasFamily = useStore(({ currentTeam }) => !!currentTeam.familyMembersCount); // its answers stand at the right edge
  const scoreLink = useRef<ComponentRef<typeof View>>(null); // a long word for it ends at the right edge too
  // The add-media button hides while either of these two reports isCovered, except during the
  // tour, which points at it. Without family members the answers ref stays unattached, so this
  // check has no view to measure.
  const overAnswers = useIsCovered(answers);
  const overScoreLink = useIsCovered(scoreLink, 12); // there is room around its word
  // What the button covers changes with scrolling, with the size of the scroll view and with the
  // height of its content, so this runs on all three events.
  const checkButton = () => {
    overAnswers.check();
    overScoreLink.check();
  };
  const event = useStore((state) => state.event.data);
  // The event's quiet reload leaves no error when it fails. That the last score didn't load either tells of a bad line.
  const lacksResult = useStore((s) => hasFailed(s.score) && awaitsResult(s, event.id));
  const canUpload = useStore(({ uploadAlbumFiles }) => uploadAlbumFiles.isUploadable);
  const { show, viewer } = useImageViewer();
  // False in the first pass, so equipment, text, documents and LateSections are missing then, and
  // weather.current is null until the Weather section has been drawn.
  const isWhole = useHasPainted(); // the sections below the fold are drawn in a second pass
  const isStill = useReducedMotion();
  // Scrolls to the weather, without animation under reduced motion. Before that section exists,
  // the end of the page is the closest place, since LateSections comes last in the content.
  function showWeather() {
    const animated = !isStill;
    if (!weather.current || !content.current) return page.current?.scrollToEnd({ animated }); // it is still loading
    // measureLayout gives y relative to the content view and not to the window, so the result
    // doesn't depend on how far the page is scrolled: a section 1400 points down the content
    // scrolls to 1400.
    weather.current.measureLayout(content.current, (_x, y) => page.current?.scrollTo({ y, animated }));
  }
  const addMedia = () => navigator.showModal('mediaUploader', { eventId: event.id });

  useTopBar({
    // The menu items are built only when the menu is pressed. Once the event is deleted there is
    // nothing left to show here, so onDeleted leaves the screen.
    onPressMenu: () => openMenu(eventMenuItems(context, event, { tap: menuTap, onDeleted: navigator.pop })),
    onPressShare: () => shareEvent(context, event, content, shareTap),
  });
  // The tour calls these handlers directly, so its add-media step has to check canUpload itself;
  // the button's disabled prop doesn't guard this path.
  const isTouring = useEventTour(context, {
    onPressAddMedia: () => canUpload && addMedia(),
    onPressNonRespondents: () => openRespondents(context, AttendanceTab.noReply),
    // Treats y and top as window positions, so y - top is the target's distance from the start of
    // the content, however far the page is scrolled. Taking off 240 leaves the target 240 points
    // below the top edge: with y 900 and top -200 the page scrolls to 860, and the target at 1100
    // shows at 240.
    scrollTo: ({ y }) =>
      content.current?.measureInWindow((_x, top) => page.current?.scrollTo({ y: y - top - 240, animated: false })),
  });

  const isGame = event.eventType === 'game';
  // Depends on the clock and not just on the event, hence useTimeDependent. Once the event is
  // over, the answers and the score link are no longer drawn.
  const isOpen = useTimeDependent(() => !isEventOver(event));
  useLateContent(isOpen);
  const pictures = previewableFiles(event);
  return (
    <View style={s.page}>
      {lacksResult && <LoadFailedNotice text={t('label.savedNotShown')} />}
      <ScrollView
        ref={page}
        contentContainerStyle={s.content}
        scrollEventThrottle={100}
        onScroll={checkButton}
        onLayout={checkButton}
        onContentSizeChange={checkButton}
      >
        <View ref={content} collapsable={false} style={s.page}>
          {event.equipmentNotReady && (
            <InformationBanner
              icon="warning"
              text="equipmentNotReadyAlert"
              onPress={() => openEquipment(context, event, event.notReadyCount ? 1 : 2)}
            />
          )}
          {pictures.length > 0 && <CardMedia files={pictures} onPress={(i) => show(event, i)} />}
          <View style={s.part}>
            <EventHeader event={event} onPressWeather={showWeather} {...context} />
            {isGame && <Matchup event={event} onPressOpponent={() => openOpponent(context, event.opponent)} />}
            {isOpen && (
              <View ref={hasFamily ? answers : undefined} collapsable={false}>
                <Answers eventId={event.id} {...context} />
              </View>
            )}
            <ScoreButton event={event} {...context} />
            <EventDetails
              event={event}
              open={{
                location: () => openLocation(context, event),
                season: () => openSeason(context, event),
                tournament: () => openTournament(context, event),
              }}
            />
          </View>
          <View style={s.card}>
            <EventReactionBar
              event={event}
              extraButtons={
                isGame &&
                isOpen &&
                event.opponent && (
                  <View ref={scoreLink} collapsable={false}>
                    <CardActionButton
                      icon="assignment"
                      text="score"
                      onPress={() => openScore(context, { gameId: event.id })}
                    />
                  </View>
                )
              }
              {...context}
            />
          </View>
          <View style={[s.card, s.next]}>
            <AttendanceSummary event={event} {...context} />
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
                    onPress={(tab) => openEquipment(context, event, tab)}
                  />
                </Card>
              )}
              {event.content ? (
                <View style={[s.card, s.next, s.words]}>
                  <LinkedText>{event.content}</LinkedText>
                </View>
              ) : null}
              <DocumentList files={event.files} />
              <LateSections event={event} weather={weather} {...context} />
            </>
          )}
        </View>
      </ScrollView>
      <ActionButton
        ref={coachMarkTarget('addMediaButton')}
        icon="add-a-photo"
        name="mediaUploader.galleryTitle"
        disabled={!canUpload}
        hidden={(overAnswers.isCovered || overScoreLink.isCovered) && !isTouring}
        onPress={addMedia}
      />
      {viewer}
    </View>
  );
}

/**
 * The bottom padding lets the last section be scrolled clear of the action button, and flexGrow
 * makes short content fill the height.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { ...column, flexGrow: 1, paddingBottom: layoutMetrics.actionButtonPaddingBottom },
  card: { backgroundColor: colors.content },
  part: { gap: 16, padding: 16, backgroundColor: colors.content },
  next: { marginTop: 16 },
  words: { padding: 16 },
}));
