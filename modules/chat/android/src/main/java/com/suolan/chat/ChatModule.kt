package com.suolan.chat

import android.content.ActivityNotFoundException
import android.content.ComponentName
import android.content.Intent
import android.net.Uri
import androidx.core.content.FileProvider
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File

/** Hands a picture straight to a page of a chat app. */
class ChatModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("Chat")

    // Tells whether the phone has that page.
    AsyncFunction("send") { picture: String, app: String, page: String ->
      val activity = appContext.throwingActivity
      // The sharing package offers the app's files to others.
      val provider = "${activity.packageName}.SharingFileProvider"
      val file = File(requireNotNull(Uri.parse(picture).path))
      val intent = Intent(Intent.ACTION_SEND)
        .setType("image/jpeg")
        .setComponent(ComponentName(app, page))
        .putExtra(Intent.EXTRA_STREAM, FileProvider.getUriForFile(activity, provider, file))
        .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION)
      try {
        activity.startActivity(intent)
        true
      } catch (_: ActivityNotFoundException) {
        false
      } catch (_: SecurityException) {
        false
      }
    }
  }
}
