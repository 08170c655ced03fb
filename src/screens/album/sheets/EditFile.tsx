/*
 * Lets the user edit one file by way of `albumFile.formData` in the store. `EditFile` has the form
 * filled and the file fetched, and renders `FileForm` once the store holds that file. The fields
 * write to the form by their model paths, while tags and the linked event need a conversion of
 * their own. The publish level is picked in a separate sheet that writes to the same form, and
 * saving hands over to `updateAlbumFile`.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { TextField, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { FastImage } from '@/components/media/FastImage';
import { LinkRow, SelectRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import type { OpenAlbumFile } from '@/store/album/albumFileForm';
import type { EventSearchResult } from '@/store/events/searchEvents';
import { useField, useStore } from '@/store/kit/hooks';
import { formatVideoDuration } from '@/utils/dates';
import { kindOf } from '../viewer/openFile';

/** Edits a file's title, tags, description, event and publish level. */
export const EditFile: Screen<{ fileId: string }> = ({ route: { fileId }, ...context }) => {
  const { actions } = context;
  // What was typed stays in view, also if somebody else has deleted the file.
  const file = useStore(({ albumFile: { data } }) => (data?.id === fileId ? data : undefined));
  useRecordForm('albumFile', fileId, {
    fill: () => actions.setAlbumFileForm(fileId),
    load: () => actions.fetchAlbumFile(fileId),
  });
  // The store has room for one open file. While it holds a different one `file` is undefined, so
  // the fields of one file never appear under the id of another.
  return file ? <FileForm file={file} {...context} /> : null; // covered until it has loaded
};

function FileForm({ file, ...context }: ScreenContext & { file: OpenAlbumFile }) {
  const { actions, navigator } = context;
  // Only a video has a duration to show and a description to edit.
  const isVideo = kindOf(file) === 'video';
  // This is the level in the form, not the saved one, so the link to the followers appears as soon
  // as 'fan' is chosen. Before the form is filled it is undefined and the row has no value.
  const level = useStore(({ albumFile }) => albumFile.formData.publishLevel);
  const { save } = useSave({
    keys: ['albumFile'],
    closes: 'atOnce',
    send: () => actions.updateAlbumFile(file),
  });
  // The form has no save button of its own; the top bar's action is what sends it.
  useTopBar({ onPressAction: save });
  return (
    <Form>
      <View style={styles.preview}>
        <FastImage uri={file.thumbnail?.url} />
        {isVideo && <Text style={styles.duration}>{formatVideoDuration(file.duration)}</Text>}
      </View>
      <TextRow model="albumFile.formData.title" placeholder="title" />
      <TagsRow />
      {isVideo && <TextRow tall model="albumFile.formData.description" placeholder="description" />}
      <LinkedEventRow file={file} {...context} />
      <Section title="albumSharingOption" onHelp={() => navigator.push('albumSharingOptionSpecMedia')}>
        <SelectRow
          label="privacySetting"
          value={level && t(`albumFile.publishStatus.${level}`)}
          onPress={() => navigator.showOverlay('EditFilePublishStatusSimpleModal', { file })}
        />
        {level === 'fan' && <LinkRow label="manageFollowers" onPress={() => navigator.push('followers')} />}
      </Section>
    </Form>
  );
}

/**
 * 'a b  a\tA ' splits into a, b, '', a, A and ''. The set drops repeats and the filter drops the
 * blank, which leaves a, b, A: in typing order, with upper and lower case kept apart.
 */
const parseTags = (text: string) => [...new Set(text.split(/\s/))].filter(Boolean);

/** Keeps the text as it was typed; the form gets the tags in it. */
function TagsRow() {
  const [tags = [], setTags] = useField<string[] | undefined>('albumFile.formData.tags');
  const [typed, setTyped] = useState('');
  // After 'cup ' the form holds just ['cup']. Showing the joined tags would swallow the space and
  // no second tag could be begun, so the typed text stays as long as it yields the form's tags. If
  // the form was filled from elsewhere the two differ, and its tags are shown.
  const text = parseTags(typed).join(' ') === tags.join(' ') ? typed : tags.join(' ');
  const change = (next: string) => {
    setTyped(next);
    setTags(parseTags(next));
  };
  return <TextField placeholder="albumFile.tagsPlaceholder" autoCapitalize="none" value={text} onChange={change} />;
}

/**
 * Gives the file's own event the shape of a search result, so that it and a picked one can be
 * handled alike. Missing times become empty strings, and a missing `allDay` becomes false.
 */
function linkedEventOf({ eventMetadata }: OpenAlbumFile): EventSearchResult | undefined {
  if (!eventMetadata) return undefined;
  const { id, title, startsAt = '', endsAt = '', allDay = false } = eventMetadata;
  return { __typename: 'EventSearchResult', id, title, startsAt, endsAt, allDay };
}

function LinkedEventRow({ file, actions, getState, navigator }: ScreenContext & { file: OpenAlbumFile }) {
  // The form holds only an event id, and the title has to come from the file's own event or the
  // one picked last, whichever has that id. Without an id in the form the result is undefined, and
  // the row shows no event.
  const linked = useStore(({ albumFile }) =>
    [linkedEventOf(file), albumFile.pickedEvent].find((event) => event?.id === albumFile.formData.eventId),
  );
  // The selection is read when the picker reports back, since it was made after this row was
  // rendered. If nothing is selected, both fields become undefined and the file is unlinked.
  const onPick = () => {
    const { selectedEvent } = getState().searchEvents;
    actions.change('albumFile.pickedEvent', selectedEvent);
    actions.change('albumFile.formData.eventId', selectedEvent?.id);
  };
  return (
    <SelectRow
      label="albumFile.linkedEvent"
      value={linked?.title}
      onPress={() => navigator.push('selectEventInForm', { linked, onPick })}
    />
  );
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
