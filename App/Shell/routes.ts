import productLine from '@/Forms/productLine/routes';
import codes from '@/Scanning/Codes/routes';
import devices from '@/Scanning/Devices/routes';
import printing from '@/Scanning/Printing/routes';
import orders from '@/Screens/Orders/routes';
import { defineRoutes, joinRoutes } from '@/Store/routes';
import work from './Work/routes';

const own = defineRoutes({
  Landing: {
    getComponent: () => require('./Start/Landing').Landing,
    options: { headerShown: false },
  },
  Swiper: {
    getComponent: () => require('./Start/Swiper').Swiper,
    options: { headerShown: false },
  },
  Login: {
    getComponent: () => require('./SignIn/Login').Login,
    options: { headerShown: false, animation: 'fade' },
  },
  LoginForm: {
    getComponent: () => require('./SignIn/LoginForm').LoginForm,
    options: { headerShown: false, animation: 'fade' },
  },
  Codepush: {
    getComponent: () => require('./HotUpdate/Codepush').Codepush,
    options: { headerShown: false, animation: 'fade' },
  },
  WebView: {
    getComponent: () => require('./WebPage').WebPage,
    options: ({ route }) => ({ title: route.params?.pageTitle || '网页' }),
  },
  Root: {
    getComponent: () => require('./MainTabs').MainTabs,
    options: { headerShown: false, animation: 'none' },
  },
});

/** Every screen of the app by route name. The first one is shown at the start. */
export const routes = joinRoutes(own, work, codes, devices, printing, productLine, orders);
