// The app's entry imports this first, so that errors during start-up are reported too.
import { appConfig } from '@/config/appConfig';
import { logMissingSetting } from '@/config/logMissingSetting';
import { reportCrash } from './reportCrash';
import { onUncaught } from './uncaught';

if (appConfig.crashReports) onUncaught(reportCrash);
else logMissingSetting('Crash reports', 'EXPO_PUBLIC_CRASH_REPORTS');
