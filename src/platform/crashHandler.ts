// The app's entry loads this before all else, so that nothing goes wrong unseen.
import { appConfig } from '@/config/appConfig';
import { missing } from '@/config/missing';
import { reportCrash } from './crash';
import { onUncaught } from './uncaught';

if (appConfig.crashReports) onUncaught(reportCrash);
else missing('Crash reports', 'EXPO_PUBLIC_CRASH_REPORTS');
