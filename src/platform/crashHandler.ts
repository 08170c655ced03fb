// The app's entry imports this first, so that errors during start-up are reported too.
import { appConfig } from '@/config/appConfig';
import { missing } from '@/config/missing';
import { reportCrash } from './crash';
import { onUncaught } from './uncaught';

if (appConfig.crashReports) onUncaught(reportCrash);
else missing('Crash reports', 'EXPO_PUBLIC_CRASH_REPORTS');
