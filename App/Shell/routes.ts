import productLine from '@/Forms/productLine/routes';
import codes from '@/Scanning/Codes/routes';
import devices from '@/Scanning/Devices/routes';
import printing from '@/Scanning/Printing/routes';
import orders from '@/Screens/Orders/routes';
import { defineRoutes, joinRoutes, page } from '@/Store/routes';
import work from './Work/routes';

const own = defineRoutes({
  Landing: page(() => require('./Start/Landing').Landing),
  Swiper: page(() => require('./Start/Swiper').Swiper),
  Login: page(() => require('./SignIn/Login').Login, { animation: 'fade' }),
  LoginForm: page(() => require('./SignIn/LoginForm').LoginForm, { animation: 'fade' }),
  Codepush: page(() => require('./HotUpdate/Codepush').Codepush, { animation: 'fade' }),
  WebView: {
    getComponent: () => require('./WebPage').WebPage,
    options: ({ route }) => ({ title: route.params?.pageTitle || '网页' }),
  },
  Root: page(() => require('./MainTabs').MainTabs, { animation: 'none' }),
});

/** Every screen of the app by route name. The first one is shown at the start. */
export const routes = joinRoutes(own, work, codes, devices, printing, productLine, orders);
