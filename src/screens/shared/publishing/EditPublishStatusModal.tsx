/*
 * Lets the user choose who sees some content and, for followers, write a message. The selection
 * and the text are kept here and fall back to the props until the user changes them, while the
 * callbacks report each change to the caller. With `onSave` the sheet stays open until the save
 * button is pressed; without it, the first choice reports and closes.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { ContentPublicLevel } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { FieldErrors, TextField } from '@/components/fields';
import { RadioButton } from '@/components/fields/RadioButton';
import { t } from '@/i18n/t';
import { PublishLevelText, publishLevels } from './PublishLevelText';
import { PublishSheetBody, type PublishSheetBodyProps } from './PublishSheetBody';

interface EditPublishStatusModalProps extends Omit<PublishSheetBodyProps, 'children'> {
  /** The level that is selected until the user chooses another. */
  level: ContentPublicLevel;
  /** The message to followers. Without it the field is hidden. */
  message?: string;
  /** The message's path in the store. The server's errors for that field are shown below it. */
  messageModel?: string;
  /**
   * Called at every choice, even when a save button follows, so it doesn't mean that the user has
   * saved.
   */
  onChange: (level: ContentPublicLevel) => unknown;
  onType?: (message: string) => unknown;
  /** Without it, choosing a level closes the sheet. */
  onSave?: (level: ContentPublicLevel, message: string) => unknown;
  onClosed: () => unknown;
}

/** A sheet for choosing a publish level. */
export function EditPublishStatusModal({
  level,
  message,
  messageModel,
  onChange,
  onType,
  onSave,
  onClosed,
  ...body
}: EditPublishStatusModalProps) {
  // Undefined means untouched, so the sheet follows a changed `level` until the first choice. With
  // `level` at `private`, picking `fan` makes `chosen` `fan` and reveals the message field, if a
  // message was passed.
  const [picked, setPicked] = useState<ContentPublicLevel>();
  const [typed, setTyped] = useState<string>();
  const chosen = picked ?? level;
  // `??` rather than `||` matters here: a field that the user has emptied holds '' and must stay
  // empty instead of returning to the original message.
  const text = typed ?? message ?? '';
  return (
    <BottomModal name={t(body.title)} onClosed={onClosed}>
      {(close) => (
        <PublishSheetBody {...body}>
          <RadioButton
            items={publishLevels.map((value) => ({ value, label: <PublishLevelText level={value} /> }))}
            defaultValue={level}
            onChange={(next) => {
              setPicked(next);
              onChange(next);
              // The choice has already been reported above, so nothing is lost by closing.
              if (!onSave) close();
            }}
          />
          {message !== undefined && chosen === 'fan' && (
            <TextField
              tall
              placeholder="editPublishStatusModal.placeholder"
              value={text}
              onChange={(next) => {
                setTyped(next);
                onType?.(next);
              }}
            />
          )}
          {messageModel && <FieldErrors of={messageModel} value={text} />}
          {onSave && (
            <View style={{ marginTop: 16 }}>
              <Button
                text={`editPublishStatusModal.saveButton.${chosen}`}
                onPress={() => {
                  // The text is passed for `private` too, although its field is hidden then. The
                  // sheet closes without waiting for the save to finish.
                  onSave(chosen, text);
                  close();
                }}
              />
            </View>
          )}
        </PublishSheetBody>
      )}
    </BottomModal>
  );
}
