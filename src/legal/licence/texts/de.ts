/*
 * Supplies the German end-user licence agreement in the same paragraph-and-pieces form as the
 * Danish one, with links read from the shared object and the rest written out as literal text.
 * Both arrays have 57 entries in the same order, so an index picks out the same clause in either
 * language, for example 8 for section 3 on privacy. A change to the substance of a clause belongs
 * in both. Section 40 makes the language the user accepted in decisive, so a difference between
 * the two would give users different terms.
 */
import { links, type Wording } from '../../wording';

/**
 * Word order decides where a paragraph is cut, so the pieces can't be copied from another
 * language. In the acceptance paragraph the German verbs follow the links, which makes the last
 * piece ' EINHALTEN WIRST.' where Danish needs only a full stop; both still have five pieces. That
 * paragraph is in capitals and uses the InCapitals links, while sections 3 and 4 use the ordinary
 * ones. It also quotes the wording the user taps, so a button label that changes must change here
 * too. Quotation marks are the typographic „ and “, which can't end a single-quoted string as a
 * straight apostrophe would.
 */
export const de: Wording = [
  [],
  ['ENDBENUTZER-LIZENZVERTRAG'],
  [
    'HINWEIS ZUR BEILEGUNG VON STREITIGKEITEN. Dieser Vertrag wird zwischen dir und dem Unternehmen geschlossen, das auf deinem Gerät und dessen Verpackung als Hersteller genannt ist („wir“, „uns“ und „unser“). Sind wir uns einmal nicht einig, gilt Abschnitt 37: Zuerst suchen wir gemeinsam eine Lösung, erst danach entscheidet ein Gericht. Bitte lies diesen Abschnitt sorgfältig, bevor du zustimmst.',
  ],
  [
    '1. GEGENSTAND DIESES VERTRAGS. Dieser Vertrag gilt für diese App, die Software auf deinem Speichergerät, die Onlinedienste, die beide verbinden, sowie alle Updates und Anleitungen, die wir dafür bereitstellen. Zusammen nennen wir sie die „Software“. „Gerät“ ist unser Speichergerät, das du mit der Software nutzt. „Inhalte“ sind die Fotos, Videos, Dokumente und sonstigen Dateien, die du oder von dir eingeladene Personen auf einem Gerät speichern oder über die Software senden. Die Software wird dir lizenziert, nicht verkauft. Für das Gerät selbst gilt eine eigene beschränkte Garantie.',
  ],
  [
    'INDEM DU AUF „ICH STIMME ZU“ TIPPST ODER DIE SOFTWARE INSTALLIERST ODER NUTZT, NIMMST DU DIESEN VERTRAG AN. DU BESTÄTIGST AUSSERDEM, DASS DU UNSERE DATENSCHUTZERKLÄRUNG UNTER ',
    links.privacyInCapitals,
    ' GELESEN HAST UND UNSERE NUTZUNGSRICHTLINIE UNTER ',
    links.conductInCapitals,
    ' EINHALTEN WIRST.',
  ],
  [
    'WENN DU DIESEN VERTRAG NICHT ANNIMMST, INSTALLIERE UND NUTZE DIE SOFTWARE NICHT. DU KANNST DAS GERÄT DANN NACH DEN RÜCKGABEBEDINGUNGEN DES HÄNDLERS UND DEM FÜR DEINEN KAUF GELTENDEN RECHT DORT ZURÜCKGEBEN, WO DU ES GEKAUFT HAST.',
  ],
  [
    'Du darfst diesen Vertrag nur annehmen, wenn du an deinem Wohnort alt genug bist, um bindende Verträge zu schließen. Andernfalls muss ein Elternteil oder Vormund ihn für dich lesen und annehmen. Nutzt du die Software für ein Unternehmen oder eine andere Organisation, nimmst du den Vertrag in deren Namen an und bestätigst, dazu befugt zu sein; „du“ bezeichnet dann auch diese Organisation.',
  ],
  [
    '2. DEINE LIZENZ. Solange du diesen Vertrag einhältst, darfst du die Software auf Telefonen, Tablets und Computern, die dir gehören oder über die du verfügst, sowie auf deinem Gerät installieren und nutzen, um deine Inhalte zu speichern, anzusehen, zu teilen und zu schützen. Diese Erlaubnis ist persönlich, unentgeltlich, nicht ausschließlich und nur nach Abschnitt 23 widerruflich. Du darfst eine Sicherungskopie der installierbaren Software anfertigen. Alle Rechte, die dir dieser Vertrag nicht ausdrücklich einräumt, bleiben uns vorbehalten.',
  ],
  [
    '3. DATENSCHUTZ. Die Software benötigt für ihren Betrieb einige Informationen über dich, dein Gerät und die Nutzung. Unsere Datenschutzerklärung beschreibt, was wir erheben, wozu wir es benötigen, wie lange wir es speichern und welche Wahlmöglichkeiten du hast. Du findest sie unter ',
    links.privacy,
    '. Deine Inhalte bleiben auf deinem Gerät. Wir sehen sie nicht ein, es sei denn, du bittest uns darum, etwa bei einer Supportanfrage, oder das Gesetz verpflichtet uns dazu.',
  ],
  [
    '4. ZULÄSSIGE NUTZUNG. Du bist dafür verantwortlich, was du und die von dir eingeladenen Personen mit der Software tun. Du verpflichtest dich zur Einhaltung unserer Nutzungsrichtlinie, die Bestandteil dieses Vertrags ist, nachzulesen unter ',
    links.conduct,
    '. Insbesondere darfst du die Software nicht nutzen, um gegen Gesetze zu verstoßen, andere zu schädigen oder zu belästigen, Schadprogramme zu verbreiten oder Material zu speichern oder zu teilen, zu dessen Nutzung du nicht berechtigt bist.',
  ],
  [
    '5. UPDATES. Wir können Updates bereitstellen, die Fehler beheben, Sicherheitslücken schließen oder Funktionen hinzufügen, ändern oder entfernen. Zum Schutz deines Geräts kann die Software nach Updates suchen und sie installieren, ohne dich jedes Mal zu fragen; kannst du in den Einstellungen deines Geräts den Zeitpunkt wählen, wird deine Wahl beachtet. Manche Funktionen stehen unter Umständen erst nach einem Update zur Verfügung. Updates sind Teil der Software und unterliegen diesem Vertrag, sofern für sie keine eigenen Bedingungen gelten.',
  ],
  [
    '6. SICHERHEIT. Wir arbeiten daran, die Software vor Angriffen zu schützen, doch kein vernetztes Produkt ist frei von jedem Risiko. Bitte trage deinen Teil bei: Wähle ein starkes Passwort, das du nirgendwo sonst verwendest, halte es geheim, installiere Updates zeitnah und entferne Personen und Telefone, die keinen Zugriff mehr haben sollen. Benachrichtige uns unverzüglich, wenn du glaubst, dass jemand dein Konto ohne deine Erlaubnis genutzt hat.',
  ],
  [
    'Findest du eine Schwachstelle in der Software, melde sie bitte uns, bevor du andere informierst, damit wir alle Nutzer schützen können. Schreibe an ',
    links.securityMailInCapitals,
    ' oder folge den Schritten unter ',
    links.security,
    '. Wir gehen nicht rechtlich gegen Personen vor, die in gutem Glauben nach Schwachstellen suchen, keine fremden Daten antasten und uns angemessen Zeit zur Reaktion geben.',
  ],
  [
    '7. DEIN KONTO. Die meisten Funktionen erfordern ein Konto. Du verpflichtest dich, richtige Angaben zu machen, sie aktuell zu halten und dein Passwort nicht weiterzugeben. Wer ein Gerät zuerst einrichtet, wird dessen Eigentümer und kann andere einladen, zulassen und entfernen. Du bist für alles verantwortlich, was über dein Konto geschieht, es sei denn, du hast uns einen Missbrauch gemeldet oder wir haben ihn zu vertreten.',
  ],
  [
    '8. DEINE INHALTE. Deine Inhalte gehören dir oder denjenigen, die dir ihre Nutzung erlaubt haben. Wir beanspruchen kein Eigentum daran. Du erlaubst uns, deine Inhalte nur insoweit zu übertragen, umzuwandeln und anzuzeigen, wie es die von dir genutzten Funktionen erfordern, etwa um eine kleine Vorschau zu erstellen, eine Datei an dein Telefon zu senden oder einen von dir geteilten Link zu öffnen. Diese Erlaubnis endet, wenn die Inhalte gelöscht werden oder die Funktion ausgeschaltet wird.',
  ],
  [
    '9. TEILEN. Du entscheidest, wer deine Inhalte sehen darf. Wer einen geteilten Link erhält, kann ihn unter Umständen öffnen und weitergeben, bis du ihn entfernst. Wer bereits eine Kopie gespeichert hat, behält sie auch, wenn du das Teilen beendest. Bevor du Bilder anderer Personen teilst, vergewissere dich, dass sie einverstanden sind.',
  ],
  [
    '10. WAS DU NICHT TUN DARFST. Soweit dir das Gesetz kein unabdingbares Recht dazu gibt, darfst du nicht: (a) die Software kopieren, verkaufen, vermieten, verleihen oder unterlizenzieren; (b) sie verändern oder abgeleitete Werke aus ihr erstellen; (c) sie zerlegen, dekompilieren oder anderweitig versuchen, ihren Quellcode zu erlangen; (d) ihre Sicherheitsvorkehrungen oder technischen Beschränkungen umgehen; (e) Urheberrechts- oder Markenhinweise entfernen; oder (f) sie zur Entwicklung eines Konkurrenzprodukts verwenden.',
  ],
  [
    '11. OPEN-SOURCE-SOFTWARE. Teile der Software werden von Dritten unter Open-Source-Lizenzen bereitgestellt. Für diese Teile gilt bei Abweichungen die Open-Source-Lizenz anstelle dieses Vertrags. Die Hinweise dazu und Angaben, wie du den Quellcode erhältst, soweit er dir zusteht, findest du in den Einstellungen dieser App und in der Dokumentation deines Geräts.',
  ],
  [
    '12. DIENSTE UND APPS DRITTER. Die Software kann mit Diensten, Apps und Geräten zusammenarbeiten, die nicht von uns stammen, etwa einem Cloudspeicher, aus dem du Dateien importierst, oder einem Fernseher, auf dem du ein Video abspielst. Dafür sind deren Anbieter verantwortlich, und es gelten deren Bedingungen und Datenschutzregeln. Sie können sich ändern oder eingestellt werden; dasselbe gilt dann für die davon abhängigen Funktionen.',
  ],
  [
    '13. BEWAHRE EINE ZWEITE KOPIE AUF. Jedes Speichergerät kann ausfallen, verloren gehen oder beschädigt werden. Ein Gerät, das die einzige Kopie deiner Inhalte enthält, ist keine Sicherung. Bewahre von allem, was dir wichtig ist, mindestens eine weitere Kopie an einem anderen Ort auf. Bevor du ein Gerät zurücksetzt, reparieren lässt, zurückgibst oder verschenkst, kopiere die Inhalte, die du behalten möchtest, und lösche dann das Gerät.',
  ],
  [
    '14. FERNZUGRIFF. Damit du dein Gerät von unterwegs erreichst, kann die Software Daten über unsere Server leiten oder eine Verbindung über deinen Router öffnen. Der Fernzugriff hängt von deiner Internetverbindung, deinen Netzwerkeinstellungen und von Diensten ab, auf die wir keinen Einfluss haben. Er kann zeitweise langsam oder nicht verfügbar sein.',
  ],
  [
    '15. ÄNDERUNGEN DER ONLINEDIENSTE. Wir können Onlinedienste ganz oder teilweise ändern, einschränken oder einstellen, etwa weil sich Technik oder Rechtslage geändert haben, um Missbrauch zu verhindern oder weil der Support für ein Gerät endet. Entfällt dadurch eine Hauptfunktion deines Geräts, informieren wir dich nach Möglichkeit rechtzeitig, damit du deine Inhalte sichern kannst. Die Inhalte bleiben auf deinem Gerät, und du erreichst sie in deinem Heimnetzwerk, solange das Gerät und seine Software es zulassen.',
  ],
  [
    '16. KOSTEN. Die Software ist kostenlos, sofern wir vor einer Bestellung nicht deutlich etwas anderes angeben. Dein Internet- oder Mobilfunkanbieter kann dir die Daten berechnen, die die Software sendet und empfängt. In den Einstellungen der App kannst du Sicherungen auf WLAN beschränken.',
  ],
  [
    '17. EIGENTUM. Die Software, ihre Gestaltung sowie unsere Namen, Logos und Marken gehören uns oder unseren Lizenzgebern und sind gesetzlich geschützt. Dieser Vertrag gibt dir kein Recht, unsere Namen, Logos oder Marken zu verwenden.',
  ],
  [
    '18. DEINE IDEEN. Wir freuen uns über deine Meinung. Sendest du uns einen Vorschlag, dürfen wir ihn frei, unentgeltlich und ohne Pflicht zur Vertraulichkeit verwenden. Bitte sende uns keine Ideen, die du für dich behalten möchtest.',
  ],
  ['Die Abschnitte 10, 17 bis 21, 24 und 36 bis 40 gelten nach dem Ende dieses Vertrags fort.'],
  ['19. WAS WIR NICHT ZUSICHERN'],
  [
    'a. DIE SOFTWARE WIRD „WIE BESEHEN“ UND „WIE VERFÜGBAR“ BEREITGESTELLT. ÜBER DIE AUSDRÜCKLICHEN ZUSAGEN DIESES VERTRAGS HINAUS ÜBERNEHMEN WIR UND UNSERE LIEFERANTEN KEINERLEI AUSDRÜCKLICHE, STILLSCHWEIGENDE ODER GESETZLICHE GEWÄHRLEISTUNG.',
  ],
  [
    'b. INSBESONDERE ÜBERNEHMEN WIR KEINE STILLSCHWEIGENDE GEWÄHRLEISTUNG FÜR MARKTGÄNGIGKEIT, ZUFRIEDENSTELLENDE QUALITÄT, EIGNUNG FÜR EINEN BESTIMMTEN ZWECK, RECHTSINHABERSCHAFT ODER NICHTVERLETZUNG VON RECHTEN.',
  ],
  [
    'c. WIR SICHERN NICHT ZU, DASS DIE SOFTWARE STETS VERFÜGBAR ODER FEHLERFREI IST, DASS JEDER FEHLER BEHOBEN WIRD ODER DASS INHALTE NIEMALS VERLOREN GEHEN ODER BESCHÄDIGT WERDEN KÖNNEN.',
  ],
  [
    'd. MÜNDLICHE ODER SCHRIFTLICHE AUSSAGEN VON UNS, UNSEREN BESCHÄFTIGTEN ODER UNSEREN HÄNDLERN BEGRÜNDEN KEINE GARANTIE, SOFERN WIR SIE NICHT AUSDRÜCKLICH SCHRIFTLICH ALS SOLCHE BESTÄTIGEN.',
  ],
  [
    'e. Diese Ausschlüsse lassen die beschränkte Garantie für dein Gerät und deine gesetzlichen Gewährleistungsrechte als Käufer unberührt.',
  ],
  ['20. GRENZEN UNSERER HAFTUNG'],
  [
    'a. WIR UND UNSERE LIEFERANTEN HAFTEN NICHT FÜR MITTELBARE ODER BESONDERE SCHÄDEN, BEGLEIT- ODER FOLGESCHÄDEN, STRAFSCHADENSERSATZ, ENTGANGENEN GEWINN, ENTGANGENE GESCHÄFTE, VERLORENE ODER BESCHÄDIGTE INHALTE ODER DIE KOSTEN FÜR DIE WIEDERHERSTELLUNG VON INHALTEN ODER DEN ERSATZ DER SOFTWARE.',
  ],
  [
    'b. IN ALLEN ANDEREN FÄLLEN SCHULDEN WIR UND UNSERE LIEFERANTEN DIR AUS DIESEM VERTRAG INSGESAMT HÖCHSTENS DEN PREIS, DEN DU FÜR DAS GERÄT GEZAHLT HAST, MIT DEM DU DIE SOFTWARE NUTZT.',
  ],
  [
    'c. DIESE BESCHRÄNKUNGEN GELTEN UNABHÄNGIG VOM RECHTSGRUND DES ANSPRUCHS, AUCH BEI FAHRLÄSSIGKEIT, UND SELBST DANN, WENN UNS DIE MÖGLICHKEIT DES SCHADENS BEKANNT WAR.',
  ],
  [
    'd. Dieser Vertrag beschränkt unsere Haftung nicht und schließt sie nicht aus für Tod oder Körperverletzung infolge unserer Fahrlässigkeit, für Arglist, für vorsätzlich oder grob fahrlässig verursachte Schäden oder in sonstigen Fällen, in denen die Haftung gesetzlich nicht beschränkt oder ausgeschlossen werden kann.',
  ],
  [
    '21. ANSPRÜCHE DRITTER. Nimmt uns jemand in Anspruch, weil du die Software vertragswidrig genutzt hast, oder wegen Inhalten, die du gespeichert oder geteilt hast, ersetzt du uns den daraus entstehenden Schaden und die angemessenen Kosten. Bist du Verbraucher, gilt dies nur, wenn du den Verstoß zu vertreten hast. Wir informieren dich unverzüglich über einen solchen Anspruch und schließen ohne Rücksprache keinen Vergleich auf deine Kosten.',
  ],
  [
    '22. LAUFZEIT. Dieser Vertrag beginnt mit deiner Annahme und gilt, bis er nach Abschnitt 23 beendet wird. Du kannst ihn jederzeit beenden, indem du die Software von deinen Telefonen, Tablets und Computern löschst und sie auf deinem Gerät nicht mehr nutzt.',
  ],
  [
    '23. WANN WIR KÜNDIGEN KÖNNEN. Wir können deinen Zugang sperren oder diesen Vertrag kündigen, wenn du schwerwiegend oder wiederholt gegen ihn verstößt oder das Gesetz uns dazu verpflichtet. Sofern kein dringender Grund vorliegt, etwa eine Gefahr für andere, teilen wir dir zuvor den Verstoß mit und geben dir eine angemessene Frist zur Abhilfe.',
  ],
  [
    '24. FOLGEN DER BEENDIGUNG. Mit dem Ende dieses Vertrags erlischt deine Erlaubnis, die Software zu nutzen, und du musst alle Kopien davon löschen. Wir können dein Konto nach angemessener Zeit löschen. Die Inhalte auf deinem Gerät bleiben davon unberührt; bitte kopiere sie, bevor du das Gerät nicht mehr nutzt.',
  ],
  [
    '25. WEITERGABE DEINES GERÄTS. Verkaufst oder verschenkst du dein Gerät, darfst du die darauf laufende Software mit ihm weitergeben, sofern du deine Inhalte löschst, das Gerät aus deinem Konto entfernst, keine Kopien behältst und der neue Eigentümer diesen Vertrag annimmt. Dein Konto und deine Lizenz für diese App sind nicht übertragbar.',
  ],
  [
    '26. AUSFUHR. Die Gesetze mehrerer Länder beschränken, wohin die Software gesendet werden und wer sie nutzen darf. Du verpflichtest dich, diese Gesetze einzuhalten, und bestätigst, dass du weder in einem Land lebst, in das die Software nicht geliefert werden darf, noch auf einer Liste von Personen stehst, an die sie nicht geliefert werden darf.',
  ],
  [
    '27. ÖFFENTLICHE STELLEN. Die Software ist kommerzielle, ausschließlich auf private Kosten entwickelte Computersoftware. Öffentliche Stellen erhalten daran nur die Rechte, die dieser Vertrag allen anderen Nutzern einräumt.',
  ],
  [
    '28. GEFÄHRLICHE VERWENDUNGEN. Die Software ist nicht für Bereiche bestimmt, in denen ein Fehler zu Tod, Verletzungen oder schweren Sach- oder Umweltschäden führen könnte, etwa für medizinische Geräte, die Steuerung von Fahrzeugen oder Flugzeugen oder kerntechnische Anlagen. Setze sie dort nicht ein.',
  ],
  [
    '29. VORABVERSIONEN. Wir können dir Funktionen anbieten, die als Test-, Vorschau- oder Betaversion gekennzeichnet sind. Sie funktionieren möglicherweise nicht richtig und können sich ändern oder entfallen. Nutze sie nicht mit Inhalten, von denen du keine weitere Kopie hast.',
  ],
  [
    '30. APP-STORES. Hast du diese App aus einem App-Store geladen, besteht dieser Vertrag zwischen dir und uns, nicht mit dem Betreiber des Stores. Der Betreiber ist für die App nicht verantwortlich und zu keiner Wartung oder Unterstützung verpflichtet. Du musst auch die Regeln des Stores einhalten. Der Betreiber kann sich auf diesen Abschnitt berufen und ihn dir gegenüber durchsetzen.',
  ],
  [
    '31. URHEBERRECHT. Bitte achte die Werke anderer. Glaubst du, dass jemand über unsere Onlinedienste dein Urheberrecht verletzt, sende uns eine Mitteilung, die das Werk und den Ort nennt, an dem es geteilt wird, deine Kontaktdaten enthält und die Richtigkeit deiner Angaben bestätigt. Wir können den Zugriff auf geteiltes Material sperren und bei wiederholten Verstößen Konten schließen.',
  ],
  [
    '32. KINDER. Kinder dürfen die Software nur mit Erlaubnis und unter Aufsicht eines Elternteils oder Vormunds nutzen, der für ihren Umgang damit verantwortlich ist. Wir legen wissentlich keine Konten für Kinder unter dem Alter an, ab dem sie gesetzlich in die Verwendung ihrer Daten einwilligen können.',
  ],
  [
    '33. ÄNDERUNGEN DIESES VERTRAGS. Wir können diesen Vertrag ändern, wenn sich die Software oder die Rechtslage ändert. Ist eine Änderung für dich wesentlich, informieren wir dich vor ihrem Inkrafttreten in der App oder per E-Mail und bitten dich, die neue Fassung anzunehmen. Nimmst du sie nicht an, kannst du die Nutzung nach Abschnitt 22 beenden. Eine Änderung gilt niemals rückwirkend.',
  ],
  [
    '34. MITTEILUNGEN. Wir können dir Mitteilungen in der App oder an die E-Mail-Adresse deines Kontos senden. Du erreichst uns über die Hilfeseite dieser App oder per Post unter der Anschrift auf der Verpackung deines Geräts.',
  ],
  [
    '35. ÜBERTRAGUNG DIESES VERTRAGS. Wir können diesen Vertrag auf ein anderes Unternehmen übertragen, das die Software übernimmt, sofern deine Rechte dadurch nicht gemindert werden. Du darfst ihn nur nach Abschnitt 25 übertragen.',
  ],
  [
    '36. ANWENDBARES RECHT. Dieser Vertrag unterliegt dem Recht des Landes, in dem das auf deinem Gerät genannte Unternehmen seinen Sitz hat, unter Ausschluss des Kollisionsrechts. Das Übereinkommen der Vereinten Nationen über Verträge über den internationalen Warenkauf findet keine Anwendung. Als Verbraucher behältst du zudem den Schutz der zwingenden Vorschriften des Landes, in dem du lebst.',
  ],
  [
    '37. BEILEGUNG VON STREITIGKEITEN. Wenn etwas schiefgeht, sprich bitte zuerst mit uns: Die meisten Probleme kann unser Supportteam schnell lösen. Finden wir innerhalb von 60 Tagen nach deinem Schreiben keine gemeinsame Lösung, steht beiden Seiten der Rechtsweg offen. Als Verbraucher kannst du vor den Gerichten deines Wohnorts klagen, und wir können dich nur dort verklagen. Vorschriften, nach denen du dich an eine Verbraucherschutz- oder Schlichtungsstelle wenden kannst, bleiben unberührt.',
  ],
  [
    '38. TEILUNWIRKSAMKEIT; VERZICHT. Erklärt ein Gericht einen Teil dieses Vertrags für unwirksam, gilt der Rest weiter. Machen wir ein Recht nicht sofort geltend, verzichten wir nicht darauf.',
  ],
  [
    '39. RECHTE VON VERBRAUCHERN. Die Abschnitte 19 und 20 gelten nur, soweit gesetzlich zulässig. Viele Länder gewähren Verbrauchern Rechte, die ein Vertrag weder beschränken noch ausschließen kann, und dieser Vertrag tut das nicht. Als Verbraucher behältst du alle Rechte, die dir das Recht an deinem Wohnort gewährt.',
  ],
  [
    '40. GESAMTE VEREINBARUNG. Dieser Vertrag bildet zusammen mit der Nutzungsrichtlinie die gesamte Vereinbarung zwischen dir und uns über die Software und ersetzt alle früheren. Wurde er übersetzt, gilt die Fassung in der Sprache, in der du ihn angenommen hast, sofern das Recht an deinem Wohnort nichts anderes bestimmt.',
  ],
];
