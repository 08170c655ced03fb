import { materialColor } from '@/theme/palette';

const looks = [
  { skin: 'paperOrange200', hair: 'paperBrown900' },
  { skin: 'paperBrown400', hair: 'paperGrey900' },
  { skin: 'paperDeepOrange100', hair: 'paperOrange800' },
  { skin: 'paperBrown300', hair: 'paperBrown800' },
].map(({ skin, hair }) => ({ skin: materialColor(skin), hair: materialColor(hair) }));

/** A person's colours by their number. Give neighbours different numbers. */
export const lookOf = (who: number) => looks[who % looks.length]!;
