// Generates the text tables and the typed GraphQL operations, unless they are newer than their sources.
import { mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';

const modifiedAt = (path) => {
  try {
    return statSync(path).mtimeMs;
  } catch {
    // A file that cannot be read counts as infinitely old, so a target that does not exist yet is
    // generated.
    return 0;
  }
};
const newest = (paths) => Math.max(...paths.map(modifiedAt));
/**
 * The script counts as a source of its own output, so a change to the generator also renews the
 * files.
 */
const self = 'scripts/prepare.mjs';

function generateTexts() {
  const source = 'src/i18n/texts.json';
  const folder = 'src/i18n/tables';
  // One file stands for the whole folder because keys.ts is written last: a run that breaks off
  // earlier leaves it old, and the next run starts over.
  if (modifiedAt(`${folder}/keys.ts`) > newest([source, self])) return;
  const rows = JSON.parse(readFileSync(source, 'utf8'));
  mkdirSync(folder, { recursive: true });
  for (const language of ['en', 'ja', 'es']) {
    // A text that a language leaves out is shown in English.
    const table = Object.fromEntries(
      rows.map((row) => [row.key, row[language] ?? row.en]).filter(([, text]) => text !== null),
    );
    writeFileSync(`${folder}/${language}.json`, JSON.stringify(table));
  }
  const params = new Map();
  for (const { key, ...texts } of rows) {
    // Plural forms share one name: `posts.one` and `posts.other` both become `posts`, which takes
    // `count` even if no text mentions it.
    const name = key.replace(/\.(zero|one|other)$/, '');
    const found = Object.values(texts).flatMap((text) =>
      [...(text ?? '').matchAll(/{{(\w+)}}/g)].map((match) => match[1]),
    );
    // Parameters add up over languages and plural forms, so a name that occurs in just one
    // translation is still required by the type.
    params.set(name, new Set([...(params.get(name) ?? []), ...(name === key ? [] : ['count']), ...found]));
  }
  const names = (some) => [...some].map((name) => `'${name}'`).join(' | ');
  const plain = [...params].filter(([, some]) => !some.size).map(([key]) => key);
  const filled = [...params]
    .filter(([, some]) => some.size)
    .map(([key, some]) => `  ${JSON.stringify(key)}: ${names(some)};`);
  writeFileSync(
    `${folder}/keys.ts`,
    `/** The texts without parameters. */\nexport type TextKey =\n  | ${plain.map((key) => JSON.stringify(key)).join('\n  | ')};\n\n` +
      `/** The texts with parameters, and their names. */\nexport interface FilledTexts {\n${filled.join('\n')}\n}\n`,
  );
}

async function generateOperations() {
  const folder = 'src/api/graphql';
  const schemaFile = `${folder}/schema.graphql`;
  const sources = readdirSync(`${folder}/operations`).map((name) => `${folder}/operations/${name}`);
  const target = `${folder}/operations.ts`;
  if (modifiedAt(target) > newest([schemaFile, self, ...sources])) return;
  // Loaded only past the check above, so a run with nothing to do does not pay for these packages.
  const [{ codegen }, operations, documents, graphql] = await Promise.all([
    import('@graphql-codegen/core'),
    import('@graphql-codegen/typescript-operations'),
    import('@graphql-codegen/typed-document-node'),
    import('graphql'),
  ]);
  const { buildASTSchema, concatAST, Kind, parse, Source, validate, visit } = graphql;
  const schema = parse(readFileSync(schemaFile, 'utf8'));
  // Each source carries its path, so that a syntax or validation error names the file it is in.
  const source = concatAST(sources.map((path) => parse(new Source(readFileSync(path, 'utf8'), path))));
  // This has to come before inlining. An unknown fragment would make the lookup below fail, and
  // one that spreads itself would make `inline` recurse without end.
  const errors = validate(buildASTSchema(schema), source);
  if (errors.length) throw new Error(errors.join('\n\n'));

  // Fragments are inlined. Otherwise the bundle would hold each one once more than it is used.
  const fragments = new Map(
    source.definitions.filter(({ kind }) => kind === Kind.FRAGMENT_DEFINITION).map((it) => [it.name.value, it]),
  );
  // Resolves spreads at this level, including those that a fragment itself starts from. Deeper
  // selection sets get their turn as `visit` goes on into the returned node.
  const inline = ({ selections }) =>
    selections.flatMap((it) =>
      it.kind === Kind.FRAGMENT_SPREAD ? inline(fragments.get(it.name.value).selectionSet) : it,
    );
  // Every object selects `__typename`, which tells the members of a union apart.
  const typeName = { kind: Kind.FIELD, name: { kind: Kind.NAME, value: '__typename' } };
  // Definitions are dropped, since no spread refers to them any more. The root of an operation
  // gets no `__typename`; fields with selections and inline fragments below it do.
  const document = visit(source, {
    FragmentDefinition: () => null,
    SelectionSet: (set, _key, parent) => ({
      ...set,
      selections: parent.kind === Kind.OPERATION_DEFINITION ? inline(set) : [typeName, ...inline(set)],
    }),
  });
  const text = await codegen({
    filename: target,
    schema,
    documents: [{ document }],
    config: {
      scalars: { ID: 'string', Time: 'string', StatValue: 'number | string' },
      useTypeImports: true,
      documentMode: 'string',
    },
    plugins: [{ operations: {} }, { documents: {} }],
    pluginMap: { operations, documents },
  });
  writeFileSync(target, `// Generated from operations/ by scripts/prepare.mjs.\n${text}`);
}

generateTexts();
await generateOperations();
