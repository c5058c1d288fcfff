import { registerRootComponent } from 'expo';
import { App } from './App';
import { startTasks } from './tasks';

void startTasks();
registerRootComponent(App);
