const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// What the stand-in stores and screenshots are no code: at each change, Expo would show a badge over the first tab.
config.resolver.blockList = [config.resolver.blockList, /[/\\]\.standin[/\\]|[/\\]shots[/\\][^/\\]+\.png$/].flat();

/** The server's stand-in, which keeps what is written in a folder. */
function startStandIn() {
  const { createStandIn } = require('./standin/index.ts');
  const { createNodeAdapter } = require('./standin/node.ts');
  const { findPushTarget } = require('./standin/pushTarget.ts');
  const { pushMessages } = require('./scripts/push.mjs');
  const standIn = createStandIn({ folder: '.standin' });
  const { attach, middleware } = createNodeAdapter(standIn);
  const pushes = pushMessages((type, team) => findPushTarget(standIn, type, team));
  return {
    attach,
    answer: (request, response, next) => pushes(request, response, () => middleware(request, response, next)),
  };
}

/**
 * The development server answers for the real one too. Nobody connects to it when a release is bundled, which Gradle and
 * Xcode may do with a Node that can't load the stand-in.
 */
config.server.enhanceMiddleware = (metro) => {
  let standIn;
  const getStandIn = () => {
    standIn ??= startStandIn();
    return standIn;
  };
  // Metro keeps its HTTP server to itself: the first socket gives it away.
  require('node:diagnostics_channel').subscribe('net.server.socket', ({ socket }) => {
    if (socket.server?.listenerCount('upgrade')) getStandIn().attach(socket.server);
  });
  return (request, response, next) => getStandIn().answer(request, response, () => metro(request, response, next));
};

/** The app draws its shapes itself, so browsers don't get what reads SVG files. */
config.resolver.resolveRequest = (context, name, platform) => {
  const isInBrowser = platform === 'web' && name === 'react-native-svg';
  return context.resolveRequest(context, isInBrowser ? 'react-native-svg/lib/module/elements' : name, platform);
};

/**
 * These run as soon as their code is there. Metro's own list, what most pages are made of, and the Events tab: they open
 * sooner. Names are written as in the imports.
 */
const nonInlinedRequires = [
  'React',
  'react',
  'react/jsx-dev-runtime',
  'react/jsx-runtime',
  'react-compiler-runtime',
  'react-native',
  '@/components/layout/Form',
  '@/components/rows/Row',
  '@/components/buttons/ActionButton',
  '@/components/tabs/TabPages',
  './Tabs',
  '@/components/calendar/Agenda',
  './AgendaCard',
  './AgendaList',
  './DayCell',
  './ExpandableCalendar',
];

/** A built app loads each other module when it is first used: the first screen comes a fifth sooner. */
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (entries, options, ...rest) => {
  const { transform, ...others } = (await getTransformOptions?.(entries, options, ...rest)) ?? {};
  return { ...others, transform: { ...transform, inlineRequires: !options.dev, nonInlinedRequires } };
};

module.exports = config;
