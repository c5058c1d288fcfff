import { registerRootComponent } from 'expo';
import { crashReports } from '@/Platform/crashReports';
import { setDefaultFont } from '@/Platform/defaultFont';
import { phoneSplash } from '@/Platform/phoneSplash';

crashReports.start();
setDefaultFont();
phoneSplash.hold();

// Loaded only now, so that what fails in them is reported, too.
const { App } = require('./App') as typeof import('./App');
const { startTasks } = require('./Tasks/tasks') as typeof import('./Tasks/tasks');

void startTasks();
registerRootComponent(App);
