/*
 * Shows the same few pictures on cards of several sizes, as attachments in a form, and in the
 * full-screen viewer. A press on a card stores a picture's index, which opens the viewer; closing
 * it clears the index. The PDF viewer works the same way with a plain flag.
 */
import { useState } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Form, Section } from '@/components/layout/Form';
import { AttachedFile, Attachments, ProfilePhotoRow } from '@/components/media/Attachments';
import { CardMedia } from '@/components/media/CardMedia';
import { ImageViewer } from '@/components/media/ImageViewer';
import { PDFViewModal } from '@/components/media/PDFViewModal';
import { ActionRow } from '@/components/rows/Row';
import { imageURL } from '@/utils/images';

/**
 * Wraps a string in the object form with Valid and String that the file fields use.
 */
const text = (value: string) => ({ Valid: true, String: value });
const files = [1, 2, 3, 4, 5].map((number) => ({
  url: text(`field-park-${number}.png`),
  name: text(`Practice ${number}.png`),
  fileType: text('image/png'),
}));

/** Pictures and documents: on cards, in full screen and in forms. */
export function Media() {
  // Undefined keeps the viewer closed. Index 0 is the first picture, so the test for visibility
  // compares with undefined and doesn't rely on truthiness.
  const [picture, setPicture] = useState<number>();
  const [isReading, setReading] = useState(false);
  // The cards show 5, 3 and 2 files, and these lengths are their keys, so two cards of equal
  // length would clash. Each slice starts at the first file, so an index from a shorter card
  // points to the same picture in the full list that the viewer gets.
  return (
    <Form>
      {[files, files.slice(0, 3), files.slice(0, 2)].map((some) => (
        <Section key={some.length}>
          <CardMedia files={some} title="Practice at the river ground" onPress={setPicture} />
        </Section>
      ))}
      <Section>
        <CardMedia files={files} onPress={setPicture} />
      </Section>
      <Section>
        <ActionRow label={{ text: 'PDFViewModal' }} icon="picture-as-pdf" onPress={() => setReading(true)} />
      </Section>
      <Section>
        <Attachments />
        <AttachedFile
          uri={imageURL('field-park-1.png', 200)}
          name="Practice at the river ground, first day.png"
          type="image/png"
          onRemove={() => showSnackbar('label.remove')}
        />
        <AttachedFile uri="rules.pdf" name="大会要項.pdf" onRemove={() => showSnackbar('label.remove')} />
        <ProfilePhotoRow />
      </Section>
      <ImageViewer
        files={files}
        visible={picture !== undefined}
        selectImageIndex={picture}
        onRequestClose={() => setPicture(undefined)}
      />
      <PDFViewModal
        visible={isReading}
        url="/rules.pdf"
        fileName="Tournament rules.pdf"
        onRequestClose={() => setReading(false)}
      />
    </Form>
  );
}
