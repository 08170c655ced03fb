const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

/** The development server answers for the real one too: its stand-in keeps what is written in a file. */
config.server.enhanceMiddleware = (metro) => {
  const { createStandIn } = require('./standin/index.ts');
  const { serve } = require('./standin/node.ts');
  const { pushMessages } = require('./scripts/push.mjs');
  const { attach, middleware } = serve(createStandIn({ file: 'node_modules/.cache/standin.json' }));
  // Metro keeps its HTTP server to itself: the first socket gives it away.
  require('node:diagnostics_channel').subscribe('net.server.socket', ({ socket }) => {
    if (socket.server?.listenerCount('upgrade')) attach(socket.server);
  });
  const pushes = pushMessages();
  return (request, response, next) =>
    pushes(request, response, () => middleware(request, response, () => metro(request, response, next)));
};

module.exports = config;
