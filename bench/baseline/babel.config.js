// Compiles the baseline page with Expo's Babel preset and no added plugins.
module.exports = { presets: ['babel-preset-expo'] };
