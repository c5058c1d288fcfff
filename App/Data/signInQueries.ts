/*
 * Declares the changes around signing in and out; the second text, where given, lists the fields
 * that the answer brings back.
 */
import { mutation } from './mutation';

export const sendSmsCode = mutation('sendSmsCode', 'status message');

export const signInUser = mutation('signInUser', 'jwtToken refreshToken user { id }');

export const refreshToken = mutation('refreshToken', 'jwtToken refreshToken');

export const checkRefreshToken = mutation('checkRefreshToken', 'valid');

export const signInQR = mutation('signInQR', 'status message');

export const signOutUser = mutation('signOutUser');
