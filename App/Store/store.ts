import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';
import { reducer as nav } from './nav';

export const reducers = combineReducers({ nav });

export type RootState = ReturnType<typeof reducers>;

const store = configureStore({
  reducer: reducers,
  // Records and functions travel in route parameters and in forms.
  middleware: (defaults) => defaults({ serializableCheck: false, immutableCheck: false }),
});

export default store;

export const useAppSelector = useSelector.withTypes<RootState>();
export const useAppDispatch = useDispatch.withTypes<typeof store.dispatch>();
