/**
 * Expo's default Metro setup, which also watches the node_modules two folders up, outside this
 * project.
 */
const { resolve } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
config.watchFolders = [resolve(__dirname, '../../node_modules')];
module.exports = config;
