import { useState } from 'react';
import { View } from 'react-native';
import type { PublishLevel } from '@/api/records';
import { Button } from '@/components/Button';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { FieldErrors, TextField } from '@/components/fields';
import { RadioButton } from '@/components/RadioButton';
import { type TextKey, t } from '@/i18n/t';
import { Level, levels } from './Level';
import { Question } from './Question';

interface LevelEditorProps {
  title: TextKey;
  about?: readonly string[];
  /** The present one. */
  level: PublishLevel;
  /** The message to followers. Without it the field is hidden. */
  message?: string;
  /** The message's path in the store. The server's errors for that field are shown below it. */
  messageModel?: string;
  onChange?: (level: PublishLevel) => unknown;
  /** Without it, choosing a level closes the sheet. */
  onSave?: (level: PublishLevel, message: string) => unknown;
  onClosed: () => unknown;
}

/** A sheet for choosing a publish level. */
export function LevelEditor({
  title,
  about,
  level,
  message,
  messageModel,
  onChange,
  onSave,
  onClosed,
}: LevelEditorProps) {
  const [chosen, setChosen] = useState(level);
  const [text, setText] = useState(message ?? '');
  return (
    <BottomModal name={t(title)} onClosed={onClosed}>
      {(close) => (
        <Question title={title} about={about}>
          <RadioButton
            items={levels.map((value) => ({ value, label: <Level level={value} /> }))}
            defaultValue={level}
            onChange={(next) => {
              setChosen(next);
              onChange?.(next);
              if (!onSave) close();
            }}
          />
          {message !== undefined && chosen === 'fan' && (
            <TextField tall placeholder="editPublishStatusModal.placeholder" value={text} onChange={setText} />
          )}
          {messageModel && <FieldErrors of={messageModel} value={text} />}
          {onSave && (
            <View style={{ marginTop: 16 }}>
              <Button
                text={`editPublishStatusModal.saveButton.${chosen}`}
                onPress={() => {
                  onSave(chosen, text);
                  close();
                }}
              />
            </View>
          )}
        </Question>
      )}
    </BottomModal>
  );
}
