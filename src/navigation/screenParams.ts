// The parameters of every screen, sheet and overlay, read from the screens' own types: `Screen<{ postId: number }>`.

/** The screen table's type. src/app/screens.ts fills it in, since this layer doesn't import the features. */
// biome-ignore lint/suspicious/noEmptyInterface: extended by declaration merging
export interface ScreenTable {}

export type ComponentName = keyof ScreenTable;

type WithoutRouteFields<R> = R extends unknown ? Omit<R, 'key' | 'name' | 'component'> : never;
type ParamsOfRow<Row> = Row extends () => Promise<(props: infer Props) => unknown>
  ? Props extends { route: infer R }
    ? WithoutRouteFields<R>
    : object
  : never;
type ScreenParams = { [C in ComponentName]: ParamsOfRow<ScreenTable[C]> };

/** For a union of components: the parameters that satisfy each of them. */
export type ParamsOf<C extends ComponentName> = { [K in C]: (params: ScreenParams[K]) => void }[C] extends (
  params: infer Params,
) => void
  ? Params
  : never;

/** The arguments that follow the target in a navigator's call: none, optional parameters or required ones. */
export type ParamsArgs<C extends ComponentName, Params = ParamsOf<C>> = object extends Params
  ? [keyof Params] extends [never]
    ? []
    : [params?: Params]
  : [params: Params];

/** The components that can be opened without parameters. */
export type PlainComponent = { [C in ComponentName]: object extends ScreenParams[C] ? C : never }[ComponentName];
