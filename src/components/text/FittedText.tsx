import { Text, type TextProps } from 'react-native';

export interface FittedTextProps extends TextProps {
  width: number;
  children: string | undefined;
}

/** A text in a narrow place. It gets smaller where its lines are too long. */
export const FittedText = ({ width, style, ...text }: FittedTextProps) => (
  <Text adjustsFontSizeToFit {...text} style={[style, { width }]} />
);
