import JsBarcode from 'jsbarcode';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';

type BarcodeFormat = 'CODE128' | 'codabar';

interface BarcodeProps {
  value: string;
  format?: BarcodeFormat;
  /** The line below the bars. */
  text?: string;
  /** Of the narrowest bar. A barcode that is too wide for its parent is scaled down. */
  width?: number;
  /** Of the bars. */
  height?: number;
  /** Small print below `text`. */
  attentionText?: string;
}

/** The blank modules that a scanner needs on either side. */
const QUIET_ZONE = 10;

/** Black on white in every theme, for scanners. A value that the format can't hold is shown as text, to be typed in. */
export function Barcode({ value, format = 'CODE128', text, width = 2, height = 136, attentionText }: BarcodeProps) {
  const modules = encode(value, format);
  const fullWidth = (modules.length + 2 * QUIET_ZONE) * width;
  return (
    <View style={s.panel}>
      {modules ? (
        <>
          <View style={{ width: fullWidth, maxWidth: '100%', height }}>
            <Svg
              aria-hidden
              width="100%"
              height={height}
              viewBox={`0 0 ${fullWidth} ${height}`}
              preserveAspectRatio="none"
            >
              {[...modules.matchAll(/1+/g)].map(({ 0: bar, index }) => (
                <Rect
                  key={index}
                  x={(QUIET_ZONE + index) * width}
                  width={bar.length * width}
                  height={height}
                  fill="#000000"
                />
              ))}
            </Svg>
          </View>
          {text ? <Text style={s.text}>{text}</Text> : null}
        </>
      ) : (
        <Text style={[s.text, s.alone]}>{value}</Text>
      )}
      {attentionText ? <Text style={s.attention}>{attentionText}</Text> : null}
    </View>
  );
}

/** The modules, as "1" for bar and "0" for space. Empty if the value can't be encoded. */
function encode(value: string, format: BarcodeFormat) {
  const result: { encodings?: { data: string }[] } = {};
  try {
    JsBarcode(result, value, { format });
  } catch {
    return '';
  }
  return result.encodings?.map(({ data }) => data).join('') ?? '';
}

const s = StyleSheet.create({
  panel: {
    alignSelf: 'stretch',
    alignItems: 'center',
    paddingVertical: 10,
    borderRadius: 4,
    backgroundColor: '#ffffff',
  },
  text: { marginTop: 8, fontSize: 14, lineHeight: 18, fontWeight: '700', textAlign: 'center', color: '#000000' },
  alone: { paddingHorizontal: 10, fontSize: 22, lineHeight: 28 },
  attention: { marginTop: 2, paddingHorizontal: 10, fontSize: 10, textAlign: 'center', color: '#6b6b6b' },
});
