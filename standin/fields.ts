/** How one field of a record is read from a request (JSON or form text) and written into a reply. */
export type Field = { read: (value: any) => any; write: (value: any) => any };
/** The server's nullable forms, {Valid, String} and the like: plain null inside, wrapped on the wire. */
const plain = (v: any) =>
  v && typeof v === 'object' && 'Valid' in v ? (v.Valid ? (v.String ?? v.Int64 ?? v.Float64 ?? v.Bool) : null) : v;
const field = (read: (value: any) => any, empty: any = null): Field => ({
  read: (v) => {
    const p = plain(v);
    return p === undefined || p === null || p === '' || p === 'null' ? empty : read(p);
  },
  write: (v) => v ?? empty,
});
const nullable = (key: string, base: Field, empty: any): Field => ({
  read: base.read,
  write: (v) => ({ Valid: v != null, [key]: v ?? empty }),
});
const many = (base: Field): Field => ({
  read: (v) => (v === undefined ? undefined : [v].flat().map(base.read)),
  write: (v) => v ?? [],
});

export const text = field(String, '');
export const int = field(Number, 0);
export const flag = field((v) => v === true || v === 'true', false);
/** Moments are kept in one form: the phone sends its own offset, and lists sort by text. */
export const time = field((v) => new Date(v).toISOString());
export const any: Field = { read: (v) => v, write: (v) => v ?? null };
export const texts = many(text);
export const ids = many(int);
export const nullText = nullable('String', field(String), '');
export const nullInt = nullable('Int64', field(Number), 0);
export const nullFloat = nullable('Float64', field(Number), 0);
export const nullFlag = nullable(
  'Bool',
  field((v) => v === true || v === 'true'),
  false,
);
/** Uploaded files: their records, with the wire's nullable fields. */
export const files: Field = {
  read: (v) => v,
  write: (v) =>
    (v ?? []).map((f: any) => ({ id: ni(f.id), name: ns(f.name), url: ns(f.url), fileType: ns(f.fileType) })),
};
export const ns = (v?: string | null) => nullText.write(v),
  ni = (v?: number | null) => nullInt.write(v);
