import '@/platform/crashHandler';
import { registerRootComponent } from 'expo';
import { App } from '@/app/App';
import { handleBackgroundPushes } from '@/platform/push';

handleBackgroundPushes();

// The generic components on one page, at /gallery of a development build.
if (__DEV__ && globalThis.location?.pathname === '/gallery')
  registerRootComponent(require('@/screens/appearance/gallery/Gallery').Gallery);
else registerRootComponent(App);
