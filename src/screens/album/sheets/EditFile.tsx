import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TextField, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { FastImage } from '@/components/media/FastImage';
import { LinkRow, SelectRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { useOnFocus } from '@/navigation/focus';
import { chooseEvent } from '@/navigation/openers/chooseEvent';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import type { EventSearchResult } from '@/store/events/searchEvents';
import { useStore } from '@/store/kit/hooks';
import { formatVideoDuration } from '@/utils/dates';
import { kindOf } from '../viewer/openFile';

/** Edits a file's title, tags, description, event and publish level. The opener has filled the form. */
export const EditFile: Screen<{ file: OpenAlbumFile }> = ({ route: { file }, ...context }) => {
  const { actions, navigator } = context;
  const isVideo = kindOf(file) === 'video';
  const level = useStore(({ albumFile }) => albumFile.formData.publishLevel);
  const { save } = useSave({ keys: ['albumFile'], closes: 'atOnce', send: () => actions.updateAlbumFile(file) });
  useTopBar({ onPressAction: save });
  const openFollowers = () => {
    void actions.fetchFollowers();
    return navigator.push('followers');
  };
  return (
    <Form>
      <View style={styles.preview}>
        <FastImage uri={file.thumbnail?.url} />
        {isVideo && <Text style={styles.duration}>{formatVideoDuration(file.duration)}</Text>}
      </View>
      <TextRow model="albumFile.formData.title" placeholder="title" />
      <TagsRow {...context} />
      {isVideo && <TextRow tall model="albumFile.formData.description" placeholder="description" />}
      <LinkedEventRow file={file} {...context} />
      <Section title="albumSharingOption" onHelp={() => navigator.push('albumSharingOptionSpecMedia')}>
        <SelectRow
          label="privacySetting"
          value={level && t(`albumFile.publishStatus.${level}`)}
          onPress={() => navigator.showOverlay('EditFilePublishStatusSimpleModal', { file })}
        />
        {level === 'fan' && <LinkRow label="manageFollowers" onPress={openFollowers} />}
      </Section>
    </Form>
  );
};

const parseTags = (text: string) => [...new Set(text.split(/\s/))].filter(Boolean);

/** Keeps the text as it was typed; the form gets the tags in it. */
function TagsRow({ actions, getState }: ScreenContext) {
  const [text, setText] = useState(() => getState().albumFile.formData.tags?.join(' ') ?? '');
  const change = (next: string) => {
    setText(next);
    actions.change('albumFile.formData.tags', parseTags(next));
  };
  return <TextField placeholder="albumFile.tagsPlaceholder" autoCapitalize="none" value={text} onChange={change} />;
}

function linkedEventOf({ eventMetadata }: OpenAlbumFile): EventSearchResult | undefined {
  if (!eventMetadata) return undefined;
  const { id, title, startsAt = '', endsAt = '', allDay = false } = eventMetadata;
  return { __typename: 'EventSearchResult', id, title, startsAt, endsAt, allDay };
}

/** Takes the event search's selection only after its own picker, never one that an earlier search has left. */
function LinkedEventRow({ file, ...context }: ScreenContext & { file: OpenAlbumFile }) {
  const { actions, getState } = context;
  const [linked, setLinked] = useState(() => linkedEventOf(file));
  const isPicking = useRef(false);
  useOnFocus(() => {
    if (!isPicking.current) return;
    isPicking.current = false;
    const { selectedEvent } = getState().searchEvents;
    setLinked(selectedEvent);
    actions.change('albumFile.formData.eventId', selectedEvent?.id);
    actions.change('albumFile.formData.removeEvent', !!file.eventMetadata && !selectedEvent);
  });
  const pick = () => {
    isPicking.current = true;
    return chooseEvent(context, { linked });
  };
  return <SelectRow label="albumFile.linkedEvent" value={linked?.title} onPress={pick} />;
}

const styles = StyleSheet.create({
  preview: { aspectRatio: 16 / 9, overflow: 'hidden', backgroundColor: '#000000' },
  duration: {
    position: 'absolute',
    right: 8,
    bottom: 8,
    paddingHorizontal: 4,
    fontSize: 12,
    color: '#ffffff',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
});
